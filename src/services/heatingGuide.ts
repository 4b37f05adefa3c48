/** The guide to heating a dish, under its name at the backend and on the customer's device. */
export const guideFileName = ({ id }: { id: string }): string => `heating_instructions_${id}.pdf`
export const savedGuideName = ({ name = '' }: { name?: string }): string =>
  `opvarmning_instruktioner_${name.replaceAll(' ', '_')}.pdf`
