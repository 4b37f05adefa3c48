import { fetchFrontPage } from './frontPages'
import HomeWrapper from './HomeWrapper-gt2.vue'

/** Loads the front page's content first, so that both appear together. */
export async function homeScreen(): Promise<typeof HomeWrapper> {
  // If this fails, the screen loads it again and reports the error.
  await fetchFrontPage().catch(() => undefined)
  return HomeWrapper
}
