import type { LegalDocument } from '../legalDocument'

/** The burger chain's trading conditions and privacy policy. */
export const terms: LegalDocument = {
  title: 'Zeffan. Handelsbetingelser',
  sections: [
    {
      title: 'Generelt',
      body: [
        'Når du bruger appen eller bestiller mad, accepterer du betingelserne. Vi kan ændre dem uden varsel. De betingelser, der vises, når du bestiller, er dem, der gælder for din ordre.',
        'Du kan kontakte os på [{email}](email).',
      ],
    },
    {
      title: 'Din ordre',
      body: [
        'Du får en bekræftelse i appen og en kvittering på e-mail. Når appen viser et afhentningstidspunkt, har restauranten taget imod ordren. På meget travle dage kan vi være nødt til at sige nej til en ordre.',
      ],
    },
    { title: 'Ændring og afbestilling', body: ['Der er ingen fortrydelsesret, når du køber mad.'] },
    {
      title: 'Afhentning',
      body: [
        'Du kan kun bestille til samme dag. Maden er klar i den restaurant, du har valgt, på det tidspunkt, der står på kvitteringen. Vis kvitteringen i appen, når du henter den.',
        'Henter du ikke maden inden for en halv time, bliver den smidt ud, og du skal stadig betale for den. Du er velkommen til at spise maden i restauranten.',
      ],
    },
    {
      title: 'Priser og betaling',
      body: [
        'Priserne er restauranternes almindelige priser i danske kroner med moms og afgifter.',
        'Du betaler i appen med MobilePay, Dankort, Visa eller Mastercard. Vi tager ikke kortgebyr. Fakturaen kommer på e-mail.',
        'Går betalingen ikke igennem, laver vi maden alligevel, og du betaler, når du henter den.',
      ],
    },
    {
      title: 'Reservation af beløb på kort og MobilePay',
      body: [
        'Når du bestiller, reserverer vi beløbet på din konto. Vi trækker det først, når du har fået maden. En reservation udløber efter nogle dage og bliver fornyet, hvis det er nødvendigt.',
        'Ændrer du din ordre, får den et nyt ordrenummer og en ny reservation.',
      ],
    },
    {
      title: 'Kontakt din kortudsteder, hvis en reservation ikke bliver frigivet.',
      body: ['Læs også betingelserne for dit kort. Har du spørgsmål, hjælper vores [kundeservice](email).'],
    },
    {
      title: 'Kampagner og rabatkuponer',
      body: ['Kampagner og kuponer i appen gælder i den periode og på de vilkår, der står på dem.'],
    },
    {
      title: 'Klager',
      body: [
        'Er der noget galt med maden, så tal med restauranten. Skriftlige klager sendes til [{email}](email).',
        'Du kan også klage til de offentlige klageinstanser. Læs hvordan på [forbrugerportalen](consumerPortal). Bor du i et andet EU-land, kan du bruge [EU’s klageportal på nettet](complaintsEu). Skriv [{email}](email), når du bliver bedt om vores adresse.',
      ],
    },
    {
      title: 'Dataansvarlig',
      body: [
        'Ulvane Group A/S er dataansvarlig for de oplysninger, du giver os i appen og i [webshoppen](website).',
      ],
    },
    {
      title: 'Kontaktoplysninger',
      body: [
        'Ulvane Group A/S, CVR-nr. 00000006, Eksempelvej 6, 8000 Aarhus C',
        'Se [hjælp om databeskyttelse](privacyHelp), skriv til [privacy@ulvane-group.example](privacyEmail) eller ring på {phone}.',
      ],
    },
    {
      title: 'Formål',
      body: [
        [
          'at levere din ordre',
          'at tage imod betaling',
          'at besvare henvendelser',
          'at overholde bogføringsloven',
        ],
      ],
    },
    {
      title: 'Retsgrundlag',
      body: [
        [
          'aftalen med dig (databeskyttelsesforordningens artikel 6, stk. 1, litra b)',
          'retlige forpligtelser (artikel 6, stk. 1, litra c)',
          'vores legitime interesse i at betjene dig godt (artikel 6, stk. 1, litra f)',
        ],
      ],
    },
    {
      title: 'Kategorier af oplysninger',
      body: [['navn og kontaktoplysninger', 'ordrer og betalinger', 'henvendelser til kundeservice']],
    },
    {
      title: 'Modtagere',
      body: [
        ['restauranten, der laver maden', 'betalingsudbydere', 'it-leverandører', 'offentlige myndigheder'],
      ],
    },
    {
      title: 'Overførsel til lande uden for EU',
      body: [
        'To leverandører af it-support, Eksempel Support Inc. i USA og Eksempel Support Ltd. i Indien, kan få adgang til oplysninger.',
      ],
    },
    {
      title: 'Grundlag for overførsel',
      body: [['EU-Kommissionens standardkontrakter', 'en afgørelse om tilstrækkeligt beskyttelsesniveau']],
    },
    { title: 'Hvor oplysningerne kommer fra', body: ['Vi får oplysningerne fra dig.'] },
    {
      title: 'Opbevaring',
      body: [
        'Ordrer og betalinger gemmes i 72 måneder af hensyn til bogføringen. Andre oplysninger slettes 60 dage efter afhentningen.',
      ],
    },
    { title: 'Profilering', body: ['Vi laver ikke automatiske afgørelser eller profiler af dig.'] },
    {
      title: 'Dine rettigheder',
      body: [
        'Du har en række rettigheder, når vi behandler oplysninger om dig. Brug dem gennem [hjælp om databeskyttelse](privacyHelp).',
      ],
    },
    { title: 'Indsigt', body: ['Du kan få at vide, hvilke oplysninger vi har om dig.'] },
    { title: 'Berigtigelse', body: ['Du kan få forkerte oplysninger rettet.'] },
    {
      title: 'Sletning',
      body: ['I særlige tilfælde kan du få oplysninger slettet, før vi ellers ville slette dem.'],
    },
    {
      title: 'Begrænsning',
      body: ['I visse tilfælde kan du få behandlingen begrænset, så vi kun må opbevare oplysningerne.'],
    },
    {
      title: 'Indsigelse',
      body: ['Du kan gøre indsigelse mod vores ellers lovlige behandling af dine oplysninger.'],
    },
    {
      title: 'Dataportabilitet',
      body: [
        'Du kan få dine oplysninger i et almindeligt format og få dem flyttet til en anden. Læs mere hos [tilsynsmyndigheden](dataProtection).',
      ],
    },
    {
      title: 'Klage',
      body: [
        'Du kan klage til [tilsynsmyndigheden](dataProtection) over den måde, vi behandler dine oplysninger på.',
      ],
    },
  ],
}
