import type { LegalDocument } from '../legalDocument'

/** Terms of the game in the app. */
export const competition: LegalDocument = {
  title: 'Betingelser for konkurrencen i appens spil',
  isNumbered: true,
  intro: [
    'Senest opdateret den 1. marts 2024',
    'LÆS BETINGELSERNE GRUNDIGT, FØR DU DELTAGER.',
    'Når du deltager, accepterer du betingelserne.',
  ],
  sections: [
    {
      title: 'Om konkurrencen',
      body: [
        'Zeffan. står for konkurrencen. Præmierne er mad og drikke. Du behøver ikke at købe noget, og præmier kan ikke veksles til penge.',
        'Du kan spille én gang om dagen og højst vinde én præmie om dagen. En præmie lægges i din kurv og bliver der i 72 timer. Du henter den ved at gennemføre en ordre, som er gratis, når den kun indeholder præmien.',
        'Der er ingen reklamationsret på præmier. Formålet med konkurrencen er at gøre flere glade for vores mad. Telefonens producent har intet med konkurrencen at gøre.',
      ],
    },
    {
      title: 'Hvem kan deltage',
      body: [
        'Alle, der har appen, kan deltage. Undtaget er ansatte i Ulvane Group, deres husstande og arrangørerne.',
      ],
    },
    { title: 'Sådan deltager du', body: ['Du skal have appen og være logget ind.'] },
    {
      title: 'Sådan findes vinderne',
      body: ['Resultatet af dit eget spil afgør, om du har vundet. Du ser det med det samme.'],
    },
    {
      title: 'Afsluttende bestemmelser',
      body: [
        'Vi kan ændre eller stoppe konkurrencen. Den må ikke omtales offentligt uden vores skriftlige samtykke.',
        'Dansk ret gælder, og uenigheder afgøres ved danske domstole. Vi hæfter ikke for præmier, der er vundet ved snyd.',
      ],
    },
  ],
}

/** Explains how the winners' addresses are used. */
export const competitionPrivacy: LegalDocument = {
  title: 'Privatlivspolitik for konkurrencen',
  intro: ['Version 01-03-2024', 'Politikken gælder kun for vindere, der oplyser deres e-mailadresse.'],
  sections: [
    {
      title: 'Dataansvarlig og kontakt',
      body: ['Ulvane Group A/S, CVR-nr. 00000006, Eksempelvej 6, 8000 Aarhus C, www.ulvane-group.example'],
    },
    { title: 'Formål', body: [['at udlevere præmien']] },
    {
      title: 'Retsgrundlag',
      body: [['aftalen med dig om at deltage: databeskyttelsesforordningens artikel 6, stk. 1, litra b']],
    },
    { title: 'Oplysninger', body: ['Din e-mailadresse.'] },
    { title: 'Modtagere', body: [['restauranten, hvor du henter præmien', 'it-leverandører']] },
    {
      title: 'Overførsel til lande uden for EU',
      body: ['Eksempel Support Inc. i USA og Eksempel Support Ltd. i Indien.'],
    },
    {
      title: 'Grundlag for overførsel',
      body: [
        [
          'USA: en afgørelse om tilstrækkeligt beskyttelsesniveau',
          'Indien: EU-Kommissionens standardkontrakter',
        ],
      ],
    },
    { title: 'Hvor oplysningerne kommer fra', body: ['Vi får oplysningerne fra dig.'] },
    { title: 'Opbevaring', body: ['Din adresse gemmes, til konkurrencen er slut, og slettes derefter.'] },
    { title: 'Profilering', body: ['Vi laver ikke automatiske afgørelser eller profiler af dig.'] },
    {
      title: 'Dine rettigheder',
      body: [
        'Kontakt os, hvis du vil bruge dine rettigheder. Tilsynsmyndigheden har en vejledning om dem på sin hjemmeside.',
      ],
    },
    { title: 'Indsigt', body: ['Du kan få at vide, hvilke oplysninger vi har om dig.'] },
    { title: 'Sletning', body: ['Du kan i visse tilfælde få oplysninger slettet før tid.'] },
    { title: 'Begrænsning', body: ['Du kan i visse tilfælde få behandlingen begrænset.'] },
    { title: 'Indsigelse', body: ['Du kan gøre indsigelse mod behandlingen.'] },
    { title: 'Dataportabilitet', body: ['Du kan få dine oplysninger i et almindeligt format.'] },
    { title: 'Klage', body: ['Du kan klage til tilsynsmyndigheden.'] },
  ],
}
