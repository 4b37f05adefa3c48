/*
 * Holds a complete numbered privacy policy as one constant object, without functions or
 * conditions. Order carries the meaning: a text that ends in a colon or names a purpose introduces
 * the array after it, which becomes its list, so the two must move together. The subheadings 2.1
 * to 2.5 are typed into the text and match the second place of their section, so a section put in
 * before it means correcting them by hand. There is no contents heading, hence no table of
 * contents. Links name roles such as home, cookies and email, which legalLinks maps to addresses
 * when the page is drawn.
 */
import type { LegalDocument } from './legalDocument'

/** The restaurant chain's privacy policy. It only exists in Danish. */
const policy: LegalDocument = {
  title: 'Persondatapolitik',
  isNumbered: true,
  intro: [
    'Her kan du læse, hvordan Corvane Drift A/S (»Corvane«) bruger de personoplysninger, du efterlader eller giver os på [hjemmesiden](home), og når du bruger dens tjenester.',
  ],
  sections: [
    {
      title: 'Indsamling af personoplysninger',
      body: [
        'Du får altid besked, før vi indsamler oplysninger om dig. Det kan være dit navn, din e-mailadresse, din hjemmeadresse og andre oplysninger, der kan føres tilbage til dig.',
      ],
    },
    {
      title: 'Brug af personoplysninger',
      body: [
        'Vi indsamler og bruger oplysninger til disse formål:',
        '2.1 Gennemførelse af ordrer i webshoppen',
        ['ordrebekræftelse og faktura', 'levering af varer', 'klager', 'returnering'],
        '2.2 Gennemførelse af betaling for ordrer i webshoppen',
        [
          'betalingsoplysninger til at kontrollere og gennemføre betalingen',
          'returnering',
          'krypteret forsendelse efter branchens standarder',
        ],
        '2.3 Jobansøgninger',
        ['ansøgninger sendt gennem vores ansøgningsside', 'svar på dem'],
        '2.4 Henvendelser gennem kontaktformularen',
        ['afsendelse og modtagelse af ros og ris', 'svar på henvendelser'],
        '2.5 Markedsføring, nyhedsbreve og invitationer',
        [
          'markedsføring af vores produkter',
          'særlige tilbud',
          'nyhedsbrevet',
          'invitationer til og oplysninger om arrangementer og konkurrencer',
        ],
        'Vi bruger kun dine oplysninger til markedsføring, når du udtrykkeligt har sagt ja på forhånd, medmindre loven tillader, at vi kontakter dig uden.',
        'Oplysningerne bruges kun til disse formål. Ansøgeres oplysninger bruges kun til ansøgningen og besættelsen af stillingen samt til at spørge om lignende stillinger.',
        'Vi sletter oplysninger, når de ikke længere er nødvendige for et af formålene. Ansøgeres oplysninger gemmes i 6 måneder, efter at stillingen er besat. I anonymiseret form kan oplysninger gemmes længere.',
        'Vi videregiver oplysninger til Eksempel Betaling A/S, Eksempel Hosting A/S og Eksempel Nyhedsbreve ApS.',
      ],
    },
    {
      title: 'Cookies',
      body: ['Hjemmesiden bruger cookies. Læs mere i vores [cookiepolitik](cookies).'],
    },
    {
      title: 'Sikkerhed',
      body: [
        'Vi har interne regler, der beskytter dine oplysninger.',
        'Alle betalinger på hjemmesiden foregår over en sikker forbindelse, som er godkendt og overvåget af betalingsudbyderen. Dine bankoplysninger er krypteret, kun udbyderen kan læse dem, og Corvane har ikke adgang til dem.',
        'Dine personoplysninger er beskyttet med adgangskode.',
      ],
    },
    {
      title: 'Adgang til personoplysninger',
      body: [
        'Du har ret til at se de oplysninger, vi har om dig, med de undtagelser, der følger af loven. Du kan gøre indsigelse mod, at vi indsamler og behandler dem, og få forkerte oplysninger rettet.',
      ],
    },
    {
      title: 'Links til andre hjemmesider',
      body: [
        'Vi er ikke ansvarlige for andre hjemmesiders indhold eller for, hvordan de behandler oplysninger. Læs deres egne politikker.',
      ],
    },
    {
      title: 'Ændring af oplysninger og afmelding',
      body: [
        'Vil du have dine oplysninger opdateret, ændret eller slettet, ikke længere høre fra os, eller har du spørgsmål til politikken, så skriv til [{email}](email), ring på {phone} eller send et brev til:',
        'Corvane Drift A/S\nCorvane\nEksempelvej 1\n1000 København K',
      ],
    },
  ],
  closing: ['Lagt på hjemmesiden den 25. maj 2018.'],
}
/**
 * The constant is typed before it is exported, so a misspelt field or a wrong paragraph shape is
 * reported in this file rather than where the page is used. The object is created once, when the
 * module loads, and importers share it, so nobody should change it in place. It holds no tenant
 * values at that point: in "[{email}](email)" textParts first puts the address in for the braces
 * and then splits off the link, and the home and cookie links depend on the tenant settings in the
 * store at that time.
 */
export default policy
