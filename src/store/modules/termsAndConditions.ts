/*
 * Holds the text of the terms and conditions, empty until it is set. The action and the mutation
 * share one type, so dispatching it commits the same content, which replaces the old text.
 */
import { SET_TERMS_AND_CONDITIONS } from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

interface TermsState {
  content: string
}

export const termsAndConditions = {
  state: (): TermsState => ({ content: '' }),
  getters: {
    termsAndConditionsContent: (state: TermsState): string => state.content,
  },
  mutations: {
    [SET_TERMS_AND_CONDITIONS](state: TermsState, content: string): void {
      state.content = content
    },
  },
  actions: {
    async [SET_TERMS_AND_CONDITIONS]({ commit }: ActionContext<TermsState>, content: string): Promise<void> {
      commit(SET_TERMS_AND_CONDITIONS, content)
    },
  },
}
