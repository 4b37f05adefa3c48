/*
 * Keeps the list of groups to highlight for a missing selection, which starts empty; the mutation
 * replaces the whole list, so passing an empty one removes the highlights.
 */
import { HIGHLIGHT_GROUPS_WITH_MISSING_SELECTION } from '@/store/mutation-types'

interface UIState {
  persistedData: { highlightedGroupsWithMissingSelection: unknown[] }
}

export const UI = {
  state: (): UIState => ({ persistedData: { highlightedGroupsWithMissingSelection: [] } }),
  getters: {
    highlightedGroupsWithMissingSelection: (state: UIState): unknown[] =>
      state.persistedData.highlightedGroupsWithMissingSelection,
  },
  mutations: {
    [HIGHLIGHT_GROUPS_WITH_MISSING_SELECTION](state: UIState, groups: unknown[]): void {
      state.persistedData.highlightedGroupsWithMissingSelection = groups
    },
  },
}
