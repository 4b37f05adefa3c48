/*
 * Measures the tiles in the document on mounting and while scrolling, and publishes the category
 * and product numbers from the label of the first one whose top edge is below the top of the
 * window.
 */
import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'

export interface TilePlace {
  category: number
  product: number
}

/** The place of the topmost tile that has not begun to leave the screen. */
export function useTopTile(isOn: boolean): Ref<TilePlace | undefined> {
  const place = ref<TilePlace>()
  if (!isOn) return place
  let frame = 0
  function find() {
    // Reset first, so that the next scroll event can request a frame again.
    frame = 0
    const tiles = [...document.querySelectorAll<HTMLElement>('.highlight-scroll')]
    const top = tiles.find((tile) => tile.getBoundingClientRect().top > 0)
    // A label "2-5" gives category 2 and product 5.
    const [category = 0, product = 0] = (top?.dataset.label ?? '').split('-').map(Number)
    // An unchanged place keeps its object, so watchers don't run on every frame.
    if (top && (place.value?.category !== category || place.value.product !== product)) {
      place.value = { category, product }
    }
  }
  const onScroll = () => (frame ||= requestAnimationFrame(find))
  onMounted(() => {
    find()
    document.addEventListener('scroll', onScroll, { passive: true })
  })
  onBeforeUnmount(() => {
    cancelAnimationFrame(frame)
    document.removeEventListener('scroll', onScroll)
  })
  return place
}
