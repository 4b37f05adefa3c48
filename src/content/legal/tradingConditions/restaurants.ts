/** The restaurants by the registration number of their owner. */
const owners: Record<string, readonly string[]> = {
  '00000101': ['Vesterbro', 'Østerbro', 'Frederiksberg'],
  '00000102': ['Aarhus', 'Randers', 'Silkeborg', 'Horsens'],
  '00000103': ['Odense', 'Svendborg', 'Nyborg'],
  '00000104': ['Aalborg', 'Hjørring'],
  '00000105': ['Esbjerg', 'Kolding', 'Vejle', 'Fredericia'],
  '00000106': ['Roskilde', 'Køge'],
  '00000107': ['Hillerød'],
  '00000108': ['Helsingør', 'Herning', 'Viborg'],
}

const danish = Object.entries(owners).flatMap(([number, places]) =>
  places.map((place) => `${place} – ${number}`),
)

export const danishRestaurants = danish.join('\n')
/** The terms of the web shop leave out the last three, which opened later. */
export const firstDanishRestaurants = danish.slice(0, 19).join('\n')
export const greenlandRestaurants = 'Nuuk – 00000201'
