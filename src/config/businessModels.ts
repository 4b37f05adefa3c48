/**
 * Keeps a fixed table of business models and looks them up by id. The type of valid ids comes from
 * the table's keys, so a new entry extends it without further changes.
 */
export interface BusinessModel {
  id: string
  name: string
  description: string
  bmSettings: Record<string, never>
  basedOn: string
}

const model = (id: string, name: string, basedOn: string): BusinessModel => ({
  id,
  name,
  description: name,
  bmSettings: {},
  basedOn,
})

export const BM2_ID = 'bm2'
export const BM6_ID = 'bm6'
export const BM100_ID = 'bm100'

export const businessModelsEnum = {
  bm2: model('bm2', 'Catering', 'UlvaneGroupFoodCateringModel'),
  bm6: model('bm6', 'QSR variant 2', 'ZeffanBurgersModel'),
  bm100: model('bm100', 'QSR variant 1', 'CorvaneBurgersModel'),
  bm200: model('bm200', 'Oxel', 'OxelModel'),
  bm600: model('bm600', 'Brakmoor', 'BrakmoorModel'),
} as const satisfies Record<string, BusinessModel>

export type BusinessModelId = keyof typeof businessModelsEnum

/**
 * Counts own keys only, so an inherited name such as "toString" is refused.
 */
export const isBusinessModelId = (id: string): id is BusinessModelId => Object.hasOwn(businessModelsEnum, id)

export const findAll = (): BusinessModel[] => Object.values(businessModelsEnum)

/**
 * Searches the entries' `id` field, not the table's keys, so each key must equal its entry's id.
 */
export const findById = (id: string): BusinessModel | undefined => findAll().find((entry) => entry.id === id)
