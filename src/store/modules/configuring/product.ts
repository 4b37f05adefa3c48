/*
 * Keeps the step as a plain number that starts at 0 and is moved by mutations. They check no
 * bounds, so callers must know the first and last step.
 */
import {
  DECREASE_CONFIGURATION_STEP,
  INCREASE_CONFIGURATION_STEP,
  RESET_CONFIGURATION_STEP,
  UPDATE_CONFIGURATION_STEP,
} from '@/store/mutation-types'

interface ProductState {
  persistedData: { configurationStep: number }
}

/** The customer's current step in the product configuration. */
export const product = {
  state: (): ProductState => ({ persistedData: { configurationStep: 0 } }),
  getters: {
    configurationStep: (state: ProductState): number => state.persistedData.configurationStep,
  },
  mutations: {
    // Every direction other than `next` goes back: from 2, `next` gives 3 and anything else gives
    // 1.
    [UPDATE_CONFIGURATION_STEP](state: ProductState, { direction }: { direction: string }): void {
      state.persistedData.configurationStep += direction === 'next' ? 1 : -1
    },
    [INCREASE_CONFIGURATION_STEP](state: ProductState): void {
      state.persistedData.configurationStep += 1
    },
    [DECREASE_CONFIGURATION_STEP](state: ProductState): void {
      state.persistedData.configurationStep -= 1
    },
    // The caller names the step to return to; there is no default of 0.
    [RESET_CONFIGURATION_STEP](state: ProductState, { resetValue }: { resetValue: number }): void {
      state.persistedData.configurationStep = resetValue
    },
  },
}
