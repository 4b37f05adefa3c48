import { onScopeDispose, ref, type Ref } from 'vue'
import { frontPictures, pictureLength } from '@/config/frontPictures'
import { imageLoaderNew } from '@/services/appUtils/images'

/** The window's inner width, as long as the screen lives. */
export function useWindowWidth(): Readonly<Ref<number>> {
  const width = ref(window.innerWidth)
  const follow = () => (width.value = window.innerWidth)
  window.addEventListener('resize', follow)
  onScopeDispose(() => window.removeEventListener('resize', follow))
  return width
}

/** A picture from the brand's own folder, no larger than it is shown. */
export const welcomePicture = (imageLink: string, width: number, height = 0): string =>
  imageLoaderNew({
    folderName: 'misc',
    imageLink,
    allowOriginalFormat: true,
    width: pictureLength(width),
    height: pictureLength(height),
  })

/** The picture that the start page shows already, in the same size. */
export const frontPicture = (brand: keyof typeof frontPictures): string => {
  const { imageLink, width, height } = frontPictures[brand]
  return welcomePicture(imageLink, width, height)
}
