import { computed, ref } from 'vue'
import { useTexts } from '@/i18n'
import { holdOrderFor } from '@/screens/checkout/codeCheck'
import { store } from '@/store/storeInstance'
import { applyCode, codeInOrder, isEmployeeCard, recheckCode, removeCode } from './discountCode'

/** The field for a code, and what is said about it. */
export function useCode() {
  const { t } = useTexts()
  const texts = 'shopComponents.defaultGlobalTemplate.shoppingCart_steps.shoppingCartStepConfirm'

  const typed = ref('')
  const error = ref('')
  const isChecking = ref(false)
  const accepted = computed(codeInOrder)
  const isCard = computed(() => isEmployeeCard(accepted.value))
  const title = computed(() =>
    isCard.value
      ? t(`${texts}.promoCodeValidTitle`)
      : t(`${texts}.discountCodeIncludedInOrder`, { discountCode: accepted.value }),
  )
  /** For an employee's card: whether the discount comes with the salary, or is taken off the total. */
  const message = computed(() =>
    isCard.value && !store().getters.tenantSpecificData.employeeDiscount?.active
      ? t(`${texts}.promoCodeValidMessage`)
      : '',
  )

  const refusal = () => t(`${texts}.promoCodeErrorMessage`)
  async function submit() {
    if (isChecking.value || !typed.value.trim()) return
    isChecking.value = true
    error.value = ''
    const outcome = await holdOrderFor(applyCode(typed.value))
    isChecking.value = false
    if (outcome === 'refused' || outcome === 'noVoucher') error.value = refusal()
    else if (outcome === 'unknown') error.value = t('common.errorWithTryAgainLater')
    else typed.value = ''
  }
  function remove() {
    error.value = ''
    removeCode()
  }

  // A voucher of an earlier visit may have run out.
  const stored = accepted.value
  void recheckCode().then((isKept) => {
    if (isKept) return
    typed.value = stored
    error.value = refusal()
  })

  return { typed, accepted, title, message, error, isChecking, submit, remove }
}
