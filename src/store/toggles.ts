/*
 * Reads one feature toggle from the store; a missing toggle counts as off.
 */
import type { FeatureToggle } from '@/services/contracts'
import { store } from './storeInstance'

export const isOn = (toggle: FeatureToggle): boolean => Boolean(store().getters.featureToggles[toggle])
