import { onScopeDispose, ref, type Ref } from 'vue'
import type { WorkingDish } from './useWorkingDish'
import { gentle } from '@/ui/motion'

/** Scrolls from one question of the dish to the next. Each question's element carries its id as `data-part`. */
export function useWayThrough(dish: WorkingDish, root: Readonly<Ref<HTMLElement | null>>) {
  /** The question that the customer was led to, as it is still missing. */
  const pointedAt = ref<string>()

  const parts = () => [...(root.value?.querySelectorAll<HTMLElement>('[data-part]') ?? [])]
  const isMissing = (id = '') => dish.warnings.value.has(id) || dish.unanswered.value.has(id)
  const show = (part?: HTMLElement | null, block: ScrollLogicalPosition = 'start') =>
    part?.scrollIntoView({ behavior: gentle(), block })

  const quantityPlace = () => (dish.asksHowMany.value ? '.quantity-field' : '.amount')

  let scrolling: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(scrolling))
  /** Scrolls to the next question after a moment in which the customer can see what the tap did. */
  function showNext(ids: readonly string[], current: string) {
    const next = ids[ids.indexOf(current) + 1]
    clearTimeout(scrolling)
    scrolling = setTimeout(() => show(parts().find(({ dataset }) => dataset.part === next)), 700)
  }

  return {
    pointedAt,
    toTop: () => window.scrollTo({ top: 0, behavior: gentle() }),
    // Centred: at the top of the window, a small phone's header would cover the field.
    toQuantity: () => show(root.value?.querySelector<HTMLElement>(quantityPlace()), 'center'),
    toMissing() {
      const missing = parts().find(({ dataset }) => isMissing(dataset.part))
      pointedAt.value = missing?.dataset.part
      show(missing)
    },
    groupAutoScroll(groupId: string) {
      const shown = dish.groups.value.find(({ group }) => group.id === groupId)
      const { autoScrollEnabled, maxQuantity } = shown?.group.options ?? {}
      if (!autoScrollEnabled || shown?.entry.selectedProducts.length !== maxQuantity) return
      showNext(
        dish.groups.value.map(({ group }) => group.id),
        groupId,
      )
    },
    configAutoScroll(configurationId: string) {
      const question = dish.questions.value.find((shown) => shown.question.id === configurationId)?.question
      if (question?.appearance !== 'switches') return
      if (!question.options?.autoScrollEnabled) return
      showNext(
        dish.questions.value.map((shown) => shown.question.id),
        configurationId,
      )
    },
  }
}
