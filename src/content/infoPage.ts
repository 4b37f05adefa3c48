import type { LegalDocument } from './legal/legalDocument'

/** The burger chain's page about itself. */
export const infoPage: LegalDocument = {
  title: 'Om Zeffan. og allergener',
  isNumbered: false,
  sections: [
    {
      title: 'Historien om Zeffan.',
      body: [
        'Den første grill blev tændt i København i 2009. Siden er der kommet flere til, og i dag finder du vores restauranter i de største byer i landet.',
      ],
    },
    {
      title: 'Lavet, når du bestiller',
      body: [
        'Vi hakker kødet selv og griller det over åben ild. Ingen burger ligger og venter: Vi går i gang, når din ordre kommer ind, og ikke før.',
      ],
    },
    {
      title: 'Følg os',
      body: ['Du finder os på Instagram og Facebook, og på [{website}](website).'],
    },
    {
      title: 'Allergener',
      body: [
        'Spørg personalet i restauranten, hvis der er noget, du ikke tåler. Køkkenet holder råvarerne adskilt, så godt det kan, men vi kan ikke garantere, at et produkt er helt fri for allergener.',
      ],
    },
  ],
}
