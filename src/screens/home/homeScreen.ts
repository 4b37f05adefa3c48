import { fetchFrontPage } from './frontPages'
import HomeWrapper from './HomeWrapper-gt2.vue'

/** With the page that it is likely to show: both are drawn in one go. */
export async function homeScreen(): Promise<typeof HomeWrapper> {
  // The screen asks again, and reports.
  await fetchFrontPage().catch(() => undefined)
  return HomeWrapper
}
