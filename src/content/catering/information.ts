/*
 * Supplies the wording of the page with frequent questions for three catering brands, looked up by
 * tenant number. Each brand's entry pairs a short lead to the trading conditions with a list of
 * questions and answers. Texts name their links by key, as in [her](customerService), and may hold
 * a placeholder such as {email}, so the addresses themselves aren't written here. Shared sentences
 * and the deposit amount are put into the texts once, when the module loads.
 */
import type { CateringTenantId } from '@/config/tenants/records'
import type { LegalParagraph } from '@/content/legal/legalDocument'
import { HEAT_BOX_DEPOSIT } from '@/domains2/libraries/money'

export interface Question {
  question: string
  /**
   * One entry per paragraph. The list may be empty: one Pimlo entry is a statement with no answer
   * below it, so a reader can't count on a first paragraph.
   */
  answer: readonly LegalParagraph[]
}

/** The content of a brand's page with frequent questions. */
export interface InformationPage {
  terms: { title: string; text: string; button: string }
  questions: {
    title: string
    intro: LegalParagraph
    /** The section's name in links. */
    anchor?: string
    list: readonly Question[]
  }
  /** Hides the footer. */
  hidesFooter?: boolean
}

/**
 * Opens the answer about changing or cancelling for all three brands. It ends with its own full
 * stop, so each use adds a space and goes on with a new sentence.
 */
const noWithdrawal = 'Forbrugerloven giver ikke fortrydelsesret på mad.'

/**
 * The anchor is spelled without the Danish ø and is what "?section=Sporgsmal" refers to, so
 * renaming it would break links that use the old name. The deposit comes from the same constant as
 * in Pimlo's answer, which keeps the two amounts equal.
 */
const tolvik: InformationPage = {
  terms: {
    title: 'Handelsbetingelser',
    text: 'Her kan du læse handelsbetingelserne for TolvikToGo.',
    button: 'Læs mere her',
  },
  questions: {
    title: 'Spørgsmål og svar',
    anchor: 'Sporgsmal',
    intro:
      'Her er svar på det, vi oftest bliver spurgt om. Finder du ikke dit, så kontakt kundeservice [her](customerService).',
    list: [
      {
        question: 'Hvornår er min ordre accepteret?',
        answer: [
          'Når du har fået den endelige bekræftelse, senest dagen efter. På meget travle dage kan vi være nødt til at flytte ordren til det nærmeste hypermarked. Så hører du fra os.',
        ],
      },
      {
        question: 'Hvordan henter jeg maden?',
        answer: [
          'Fra den dag og det tidspunkt, der står på kvitteringen, i den afdeling, der har lavet maden: smørrebrød i delikatessen, kager hos bageren. Hav navn og ordrenummer klar.',
          'En ordre, der ikke er hentet samme dag, bliver kasseret, og du betaler for den.',
        ],
      },
      {
        question: 'Kan jeg ændre eller afbestille, når jeg har fået bekræftelsen?',
        answer: [
          `${noWithdrawal} Men du kan ændre ordren indtil seks dage før afhentning. Kontakt dit hypermarked; du finder det på [vores hjemmeside](website).`,
        ],
      },
      {
        question: 'Hvad med depositum for termo- og varmekasser?',
        answer: [
          `Du betaler ${HEAT_BOX_DEPOSIT} kr. i depositum pr. ordre.`,
          'Aflever kasserne rene og hele i kundeservice senest tre uger efter, så får du pengene tilbage.',
        ],
      },
    ],
  },
}

/**
 * Six days is written out twice, as the limit for changes in the first answer and as the time when
 * the reserved amount is drawn in the last. For food collected on the 20th, both fall on the 14th.
 * No constant ties them together, so a new limit means checking both texts. The three days are a
 * separate limit, for placing an order.
 */
const pimlo: InformationPage = {
  terms: {
    title: 'Handelsbetingelser',
    text: 'Her kan du læse handelsbetingelserne for mad ud af huset fra Pimlo.',
    button: 'Læs mere her',
  },
  questions: {
    title: 'Det spørger andre om',
    anchor: 'Sporgsmal',
    intro:
      'Her er de mest almindelige spørgsmål. Du kan også spørge vores kundesupport [her](customerService).',
    list: [
      {
        question: 'Hvornår skal jeg bestille?',
        answer: [
          'Så tidligt du kan, for vi kan blive overbookede. Du kan stadig ændre ordren indtil seks dage før afhentning.',
        ],
      },
      { question: 'Bestil senest tre dage, før du skal bruge maden.', answer: [] },
      {
        question: 'Hvornår er min ordre accepteret?',
        answer: ['Når din lokale Pimlo har godkendt den. Det sker inden for én arbejdsdag.'],
      },
      { question: 'Hvor henter jeg maden?', answer: ['I den butik, du valgte. Gå til kundeservice.'] },
      {
        question: 'Hvor længe venter maden på mig?',
        answer: [
          'Til kl. 18.00 på afhentningsdagen. Sig dit navn og ordrenummer. Er maden ikke hentet, bliver den kasseret, og du betaler for den.',
        ],
      },
      {
        question: 'Kan jeg ændre eller afbestille?',
        answer: [`${noWithdrawal} Kontakt butikken, hvis noget ændrer sig. Du finder den [her](findShop).`],
      },
      {
        question: 'Hvad med depositum for termo- og varmekasser?',
        answer: [
          `Du betaler ${HEAT_BOX_DEPOSIT} kr. i depositum pr. ordre.`,
          'Du får pengene igen, når du afleverer kasserne rene og hele senest tre uger efter afhentning.',
          'Kommer de ikke tilbage, beholder vi depositummet.',
        ],
      },
      {
        question: 'Hvornår betaler jeg?',
        answer: [
          'Du kan betale med mobilen og med betalingskort udstedt i Norden, uden gebyr. Vi reserverer beløbet, når du bestiller, og trækker det seks dage før afhentning. Fakturaen kommer på e-mail. Kan vi ikke trække beløbet, betaler du, når du henter maden.',
        ],
      },
    ],
  },
}

/**
 * Unlike the other two, this page gives its questions no anchor and asks for the footer to be
 * hidden. In the intro, {email} is the link's label and email is its key.
 */
const nelvo: InformationPage = {
  hidesFooter: true,
  terms: {
    title: 'Handelsbetingelser',
    text: 'Her kan du læse handelsbetingelserne for Nelvo',
    button: 'LÆS MERE HER',
  },
  questions: {
    title: 'Spørgsmål og svar',
    intro: 'Finder du ikke svaret her, så skriv til os på [{email}](email).',
    list: [
      {
        question: 'Hvornår er min ordre accepteret?',
        answer: [
          'Når du har fået den endelige bekræftelse, senest dagen efter. På travle dage kan køkkenet være fuldt booket.',
        ],
      },
      {
        question: 'Hvordan henter jeg maden?',
        answer: [
          'Bestil senest to til fire dage før, alt efter retten. Hent maden i delikatessen i det stormagasin, du valgte, og sig dit navn og ordrenummer. Større ordrer kan have et andet udleveringssted; så skriver vi det til dig.',
          'En ordre, der ikke er hentet kl. 18.00, bliver kasseret, og du betaler for den.',
        ],
      },
      {
        question: 'Kan jeg ændre eller afbestille, når jeg har fået bekræftelsen?',
        answer: [
          `${noWithdrawal} Men du kan ændre ordren indtil to til fire dage før afhentning. Kontakt os.`,
        ],
      },
    ],
  },
}

/**
 * The two types do different work. The declared one accepts any number as a key and makes the
 * result possibly undefined, so a caller has to handle a tenant such as 1; satisfies makes the
 * compiler reject the table if a CateringTenantId has no page.
 */
export const informationPages: Readonly<Partial<Record<number, InformationPage>>> = {
  2: tolvik,
  3: pimlo,
  5: nelvo,
} satisfies Record<CateringTenantId, InformationPage>
