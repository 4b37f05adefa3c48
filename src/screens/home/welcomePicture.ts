import { onScopeDispose, ref, type Ref } from 'vue'
import { imageLoaderNew } from '@/services/appUtils/images'

/** The window's inner width, as long as the screen lives. */
export function useWindowWidth(): Readonly<Ref<number>> {
  const width = ref(window.innerWidth)
  const follow = () => (width.value = window.innerWidth)
  window.addEventListener('resize', follow)
  onScopeDispose(() => window.removeEventListener('resize', follow))
  return width
}

// The same few sizes for all screens, so that the image host can keep them.
const rounded = (length: number) =>
  Math.ceil((length * Math.min(window.devicePixelRatio || 1, 2)) / 200) * 200

/** A picture from the brand's own folder, no larger than it is shown. */
export const welcomePicture = (imageLink: string, width: number, height = 0): string =>
  imageLoaderNew({
    folderName: 'misc',
    imageLink,
    allowOriginalFormat: true,
    width: rounded(width),
    height: rounded(height),
  })
