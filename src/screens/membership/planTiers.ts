/*
 * Builds the texts, pictures and order of the membership plans, and the questions and answers
 * about them. The plan names are both the keys of the tier record and the values of its upgrade
 * and downgrade lists, so these can be looked up directly. offeredPlans takes the full record,
 * drops or trims plans by the tenant's feature toggles and returns them as an ordered list.
 * Everything is built anew on each call with the translate function that is passed in, so a change
 * of language needs another call.
 */
import appconfig from '@/config/appconfig'
import type { Getters } from '@/store/types'

type Translate = (key: string) => string

export const tierNames = ['ZuzovovOROD Basic', 'ZuzovovOROD Premium', 'ZuzovovOROD Exclusive'] as const
export type TierName = (typeof tierNames)[number]

export interface TierBenefit {
  key: string
  description: string
  /** File of the shared image folder. */
  imageLink: string
}

export interface MembershipPlanTier {
  header: string
  priceDescription: string
  popular?: boolean
  items: TierBenefit[]
  /** Sorted by size, beginning with the next plan. */
  upgradesTo: TierName[]
  /**
   * The nearest plan comes first here too: Exclusive lists Premium before Basic.
   */
  downgradesTo: TierName[]
  percentage: string
}

/**
 * Taken by position, so a new order in tierNames would give these constants other plans.
 */
const [basic, premium, exclusive] = tierNames
const texts = 'helper.zuzovovOrod.membershipTypes'

/** Texts and pictures for each plan. The billing service only has names and prices. */
export function getMembershipPlanTiers(t: Translate): Record<TierName, MembershipPlanTier> {
  const text = (name: string) => t(`${texts}.${name}`)
  // One name yields two text keys: "skipQueue" reads skipQueueKey and skipQueueDesc.
  const benefit = (name: string, icon: string): TierBenefit => ({
    key: text(`${name}Key`),
    description: text(`${name}Desc`),
    imageLink: `${icon}-icon.svg`,
  })
  // The free meal must stay second, because offeredPlans removes it by its index. Additional
  // benefits go in before the last one: benefits(40, share) gives discount, free meal, no binding,
  // share, skip queue.
  const benefits = (percent: number, ...more: TierBenefit[]) => [
    benefit(`${percent}PercentDiscount`, 'discount'),
    benefit('firstMealFree', 'burger'),
    benefit('noBinding', 'no-lock'),
    ...more,
    benefit('skipQueue', 'mobile'),
  ]
  const share = benefit('shareDiscount', 'group')
  return {
    [basic]: {
      header: text('headerBasic'),
      priceDescription: text('priceDescBasic'),
      items: benefits(30),
      upgradesTo: [premium, exclusive],
      downgradesTo: [],
      percentage: '30%',
    },
    [premium]: {
      header: text('headerPremium'),
      priceDescription: text('priceDescPremium'),
      popular: true,
      items: benefits(40, share),
      upgradesTo: [exclusive],
      downgradesTo: [basic],
      percentage: '40%',
    },
    [exclusive]: {
      header: text('headerExclusive'),
      priceDescription: text('priceDescExclusive'),
      popular: false,
      items: benefits(50, share),
      upgradesTo: [],
      downgradesTo: [premium, basic],
      percentage: '50%',
    },
  }
}

export interface MembershipPlan {
  key: TierName
  value: MembershipPlanTier
}

/** The plans that this tenant offers. */
export function offeredPlans(t: Translate, toggles: Getters['featureToggles']): MembershipPlan[] {
  const tiers = getMembershipPlanTiers(t)
  // Filtering keeps the order of tierNames, from Basic upwards.
  return tierNames
    .filter((key) => key !== exclusive || toggles.enableZuzovovORODExclusive)
    .map((key) => {
      const value = tiers[key]
      // Only Basic can lose its free meal. Its four benefits then become discount, no binding and
      // skip queue, in a copy of the tier.
      const hidesFreeMeal = key === basic && toggles.disableFreeMealForBasicMembership
      return {
        key,
        value: hidesFreeMeal ? { ...value, items: value.items.filter((_, index) => index !== 1) } : value,
      }
    })
}

export interface FaqEntry {
  question: string
  answer: string
}

export function getMembershipFaq(t: Translate): FaqEntry[] {
  const faq = (name: string) => t(`helper.zuzovovOrod.faq.${name}`)
  const email = appconfig.tenantConfig.customerService?.email ?? ''
  // The ninth answer is put together from two texts around a mail link, so it contains HTML and
  // has to be rendered as such.
  const contact = `${faq('answer9_1')} <a class="email-link" href="mailto:${email}"> ${email} </a> ${faq('answer9_2')}`
  return Array.from({ length: 9 }, (_, index) => index + 1).map((number) => ({
    question: `${faq(`question${number}`)}\n`,
    answer: `${number === 9 ? contact : faq(`answer${number}`)}\n`,
  }))
}
