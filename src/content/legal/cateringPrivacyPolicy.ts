/*
 * Builds the privacy policy of one catering brand as plain data, with the brand's name written
 * into the title and the introduction. The call first settles the list of suppliers outside the
 * EU, then lays out eight sections and passes them through withAddress, which gives each a link
 * target by its position. The letters are A to F, then H and I, so the seventh section, on rights,
 * gets anchorH, and a ninth would get anchorundefined. Adding, removing or moving a section
 * therefore changes where later entries lead. Texts in braces and links such as (group) stay
 * unresolved here and are filled in by textParts.
 */
import { sites } from '@/config/env'
import type { LegalDocument, LegalSection } from './legalDocument'

/** Suppliers outside the EU that may process data, with their countries. */
const suppliers = [
  'Eksempel Cloud Inc., USA',
  'Eksempel Mail Inc., USA',
  'Eksempel Statistik LLC, USA',
  'Eksempel Support Ltd., Indien',
  'Eksempel Fejlsøgning Inc., USA',
  'Eksempel Annoncer Ltd., USA',
]
/**
 * Kept apart from the suppliers because it concerns just the brands that pass usesReviews. It is
 * one text although it names two countries, so it takes a single line at the end of the list.
 */
const reviewPlatform = 'Eksempel Anmeldelser Pty., Australien og USA'

/**
 * Pairs of a right's name and its explanation, turned into parts of the section on rights in this
 * order. The name completes the words "Ret til", so 'indsigt' becomes the title "Ret til indsigt";
 * keep it a lower-case noun that fits there. The complaint is no such right and is added after
 * them by hand, which makes seven parts. "as const" keeps the entries typed as pairs, so that both
 * halves can be taken apart by position.
 */
const rights = [
  ['indsigt', 'Du kan få at vide, hvilke oplysninger vi har om dig (artikel 15).'],
  ['berigtigelse', 'Du kan få forkerte oplysninger rettet (artikel 16).'],
  [
    'sletning',
    'Du kan i nogle tilfælde få oplysninger slettet, før vi ellers ville slette dem (artikel 17).',
  ],
  ['begrænsning', 'Du kan i nogle tilfælde få os til kun at opbevare dine oplysninger (artikel 18).'],
  ['indsigelse', 'Du kan gøre indsigelse mod vores ellers lovlige behandling (artikel 21).'],
  ['dataportabilitet', 'Du kan få dine oplysninger i et almindeligt format (artikel 20).'],
] as const

/** Entries of the table of contents link to the group's full policy, whose sections are named by letters. */
const withAddress = (section: LegalSection, index: number): LegalSection => ({
  ...section,
  address: `${sites.tolvik}/privacy#anchor${'ABCDEFHI'[index]}`,
})

/** The privacy policy of a catering brand. The brands belong to one group, and their policies differ only a little. */
export const cateringPrivacyPolicy = (
  brand: string,
  { usesReviews = false }: { usesReviews?: boolean } = {},
): LegalDocument => {
  // Without reviews the policy names six suppliers, with them seven. The spread makes a new array,
  // so the shared list stays at six for the next brand; pushing onto suppliers instead would leak
  // the review platform into later policies. The result goes into the section's body as one nested
  // array, not spread, because an array inside a body is what makes a list. Leaving out the
  // options altogether counts as no reviews.
  const outsideEu = usesReviews ? [...suppliers, reviewPlatform] : suppliers
  return {
    title: `Privatlivspolitik for ${brand} (GDPR)`,
    contents: 'Indhold',
    intro: [
      'Version 2.0\nDato: 20-01-2022',
      `Her kan du læse, hvordan vi behandler personoplysninger, når du bestiller mad hos ${brand}.`,
      'Bestillingen er en af koncernens digitale tjenester, ligesom dens webshops, abonnementer, klubber og kundeprogrammer. Sammen kalder vi dem Tjenesterne.',
    ],
    sections: [
      {
        title: 'Dataansvarlig og kontakt',
        body: [
          'Ulvane Group A/S\nCVR-nr. 00 00 00 00\nEksempelvej 1\n8000 Aarhus C',
          'Læs mere om os på [koncernens hjemmeside](group).',
          'Har du spørgsmål om behandlingen, så skriv til [vores databeskyttelse](privacyHelp).',
        ],
      },
      {
        title: 'Formål og retsgrundlag',
        body: [
          'Vi behandler dine oplysninger til disse formål:',
          [
            'kundeforholdet, også køb med ordreseddel, i webshop eller i app (artikel 6, stk. 1, litra b)',
            'at overholde vilkårene, også ved retskrav (artikel 6, stk. 1, litra f)',
            'lovens krav, for eksempel om bogføring (artikel 6, stk. 1, litra c)',
            'statistik, der gør butikker, tjenester og varer bedre (artikel 6, stk. 1, litra f)',
            'servicebeskeder, undersøgelser og spørgsmål om en anmeldelse (artikel 6, stk. 1, litra f)',
            'målrettede annoncer i digitale medier (artikel 6, stk. 1, litra f)',
            'allergier og lignende, som du selv skriver om: kun med dit samtykke (artikel 9, stk. 2, litra a, og artikel 6, stk. 1, litra a)',
          ],
        ],
      },
      {
        title: 'Kategorier af personoplysninger',
        body: [
          'Vi behandler:',
          ['kontaktoplysninger', 'oplysninger om dine ordrer'],
          'Betalingskort: det, du skriver i betalingsvinduet, gemmes af betalingsudbyderen. Vi kan hverken gemme eller læse det.',
        ],
      },
      {
        title: 'Modtagere',
        body: [
          'Vi giver oplysninger videre til:',
          [
            'it-leverandører, der driver og støtter vores systemer',
            'myndigheder, politi, domstole, advokater og revisorer, når loven kræver det',
          ],
        ],
      },
      {
        title: 'Overførsel til lande uden for EU/EØS',
        body: [
          'Disse leverandører kan behandle oplysninger uden for EU/EØS:',
          outsideEu,
          'Grundlaget er for dem alle [EU-Kommissionens standardkontrakter](transferDecision) (artikel 46).',
        ],
      },
      {
        title: 'Opbevaring',
        body: [
          'Vi gemmer kun oplysninger, så længe formålet kræver det:',
          [
            'købshistorik i 72 måneder efter bogføringsloven',
            'alle andre oplysninger, også ordresedler på papir, slettes 6 dage efter, at ordren er hentet',
          ],
        ],
      },
      {
        title: 'Dine rettigheder',
        body: [
          'Loven giver dig en række rettigheder. Du bruger dem gennem [vores databeskyttelse](privacyHelp), og du kan læse mere om dem hos [Datatilsynet](dataProtection).',
        ],
        parts: [
          ...rights.map(([name, text]) => ({ title: `Ret til ${name}`, body: [text] })),
          {
            title: 'Klage til Datatilsynet',
            body: [
              'Du kan klage til Datatilsynet over den måde, vi behandler dine oplysninger på. Se hvordan på {dataProtection}.',
            ],
          },
        ],
      },
      {
        title: 'Ændringer',
        body: [
          'Vi kan ændre politikken; så ændres dato og versionsnummer også. Den gældende politik finder du altid på {cateringSite}. Væsentlige ændringer får du at vide i en e-mail.',
        ],
      },
    ].map(withAddress),
  }
}
