import { readonly, ref } from 'vue'

const isUnderWay = ref(false)
/** True while a login that has come back waits for its answers. The front page is open, and still offers to log in. */
export const isLoginUnderWay = readonly(isUnderWay)

export async function whileLoggingIn(work: () => Promise<void>): Promise<void> {
  isUnderWay.value = true
  try {
    await work()
  } finally {
    isUnderWay.value = false
  }
}
