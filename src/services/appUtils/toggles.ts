import type { FeatureToggles, ToggleValues } from '@/services/contracts'

const valueOfToggle = (raw: unknown): unknown =>
  typeof raw === 'object' && raw !== null ? (raw as { value?: unknown }).value : raw

/** Maps the names of toggles to their values. */
export const flattenToggles = (raw: FeatureToggles | undefined): ToggleValues =>
  Object.fromEntries(Object.entries(raw ?? {}).map(([name, toggle]) => [name, valueOfToggle(toggle)]))
