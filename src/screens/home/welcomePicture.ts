import { onScopeDispose, ref, type Ref } from 'vue'
import { frontPictures, pictureLength } from '@/config/frontPictures'
import { imageLoaderNew } from '@/services/appUtils/images'

/** The window's current inner width. */
export function useWindowWidth(): Readonly<Ref<number>> {
  const width = ref(window.innerWidth)
  const follow = () => (width.value = window.innerWidth)
  window.addEventListener('resize', follow)
  onScopeDispose(() => window.removeEventListener('resize', follow))
  return width
}

/** The address of a picture from the brand's folder, in the size in which it is shown. */
export const welcomePicture = (imageLink: string, width: number, height = 0): string =>
  imageLoaderNew({
    folderName: 'misc',
    imageLink,
    allowOriginalFormat: true,
    width: pictureLength(width),
    height: pictureLength(height),
  })

/** The same picture in the same size as on the start page, so that it isn't loaded twice. */
export const frontPicture = (brand: keyof typeof frontPictures): string => {
  const { imageLink, width, height } = frontPictures[brand]
  return welcomePicture(imageLink, width, height)
}
