import type { ConfigurationOption, ProductConfiguration } from '@/domains2/orders/types'

/** A question's options: some kinds of question carry them as a bare list. */
export const configurationOptions = ({
  options,
}: ProductConfiguration): ConfigurationOption[] | undefined => {
  const list: unknown = Array.isArray(options) ? options : options?.options
  return Array.isArray(list) ? (list as ConfigurationOption[]) : undefined
}
