/** The names of a dish's heating instructions: on the server, and as a saved file. */
export const guideFileName = ({ id }: { id: string }): string => `heating_instructions_${id}.pdf`
export const savedGuideName = ({ name = '' }: { name?: string }): string =>
  `opvarmning_instruktioner_${name.replaceAll(' ', '_')}.pdf`
