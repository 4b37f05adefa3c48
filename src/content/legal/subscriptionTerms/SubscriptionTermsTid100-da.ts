/*
 * Puts together the Danish terms of the paid membership and of the free points as one page with a
 * single run of chapter numbers. Two lists of chapters go through numbered, whose second argument
 * says how many chapters come before. Between them stands a short chapter that introduces the
 * points. That gives 9 + 1 + 8 = 18 chapters, numbered 1 to 18 without a gap. The English page has
 * to keep the same number of chapters, since the test compares both with this one.
 */
import type { LegalDocument } from '../legalDocument'
import { numbered, type Chapter } from './numbered'

/**
 * Chapters 1 to 9. A clause is a text, an array of texts that forms a list, or an object with
 * explains; a list has to stay right after the sentence that introduces it. The two lists in the
 * second chapter work together: the first gives the discount, the second the part of a purchase
 * that it covers. With Basic, a purchase of 200 kr. gets 30 % of 150 kr., which is 45 kr.; with
 * Exclusive the most is 50 % of 600 kr., or 300 kr. The length of this array also sets where the
 * numbers of the points begin.
 */
const membership: Chapter[] = [
  {
    title: 'Generelt',
    clauses: [
      'Betingelserne gælder mellem Corvane Drift A/S (»Corvane«) og dig, når du er medlem af ZuzovovOROD.',
      'Du skal være fyldt 18 år og bo i Danmark for at blive medlem.',
      {
        explains:
          'Corvane kan afvise eller afslutte et medlemskab, hvis du tidligere har brudt betingelserne for det.',
      },
      'Du skal læse og aktivt acceptere betingelserne, før du melder dig ind.',
      'Medlemskabet kan ikke bruges i restauranterne i lufthavnen, på motorvejens rastepladser og i forlystelsesparkerne.',
      'Du får en bekræftelse på den e-mailadresse, der står på din konto.',
      'Melder du dig ind igen inden for 12 måneder, får du ikke velkomstgaverne en gang til.',
    ],
  },
  {
    title: 'Hvad du får',
    clauses: [
      'For en fast pris om måneden får du rabat, når du handler hos Corvane. Der er tre abonnementer:',
      [
        'ZuzovovOROD Basic: 30 % rabat',
        'ZuzovovOROD Premium: 40 % rabat',
        'ZuzovovOROD Exclusive: 50 % rabat',
      ],
      'Rabatten kan ikke bruges sammen med andre tilbud.',
      'Har du tegnet ZuzovovOROD Premium før 1. januar 2022, beholder du den rabat, der gjaldt dengang.',
      'Rabatten gælder for den del af et køb, der højst er:',
      ['ZuzovovOROD Basic: 150 kr.', 'ZuzovovOROD Premium: 600 kr.', 'ZuzovovOROD Exclusive: 600 kr.'],
      'Medlemskabet er personligt og kan ikke gives videre.',
    ],
  },
  {
    title: 'Sådan bruger du det',
    clauses: [
      'Du skal have en brugerkonto, som du opretter i appen eller på hjemmesiden.',
      'Rabatten trækkes fra, når du bestiller i appen, på hjemmesiden eller på selvbetjeningsskærmene i restauranterne, mens du er logget ind.',
      'En restaurant kan i særlige tilfælde afvise en bestilling.',
      'Har du brug for hjælp, så spørg personalet, eller skriv til [{email}](email).',
    ],
  },
  {
    title: 'Tilmelding',
    clauses: [
      'Dine oplysninger skal være rigtige, og du skal rette dem, når de ændrer sig.',
      'Vi skal bruge dit navn, din fødselsdato, din e-mailadresse og dine kortoplysninger.',
      'Tror du, at andre bruger din konto, skal du sige det til os med det samme.',
    ],
  },
  {
    title: 'Betaling og samtykke til faste betalinger',
    clauses: [
      'Prisen pr. måned står ved det abonnement, du vælger.',
      'Den første måned trækkes med det samme. Derefter trækkes beløbet automatisk én gang om måneden.',
      'Når du melder dig ind, siger du ja til de faste betalinger. Trækker du dit samtykke tilbage, slutter medlemskabet.',
      'Du sørger selv for, at der er penge på kontoen, og at dit kort er gyldigt.',
    ],
  },
  {
    title: 'Ændringer',
    clauses: [
      'Ændrer vi prisen eller betingelserne, får du besked på e-mail mindst 30 dage før.',
      'Du kan opsige medlemskabet, hvis du ikke vil være med til ændringen.',
      'Opsiger du det ikke, har du accepteret ændringen.',
      'Ændringer til din fordel gælder med det samme.',
    ],
  },
  {
    title: 'Fortrydelsesret',
    clauses: [
      'Normalt kan du fortryde et køb på nettet i 14 dage.',
      'Dine fordele begynder med det samme. Derfor giver du afkald på fortrydelsesretten, når du melder dig ind, og det accepterer du for sig.',
    ],
  },
  {
    title: 'Opsigelse og pause',
    clauses: [
      'Du kan opsige medlemskabet når som helst. Du beholder fordelene resten af den måned, du har betalt for, og får ikke penge tilbage.',
      'Du opsiger det i appen eller på hjemmesiden.',
      'Du kan sætte medlemskabet på pause. Starter du det igen, gælder disse betingelser stadig.',
    ],
  },
  {
    title: 'Personoplysninger',
    clauses: ['I vores [persondatapolitik](privacy) kan du læse, hvordan vi bruger dine oplysninger.'],
  },
]

/**
 * Chapters 11 to 18, although they are written here without numbers. The limit of 2.000 points for
 * 1.000 kr. makes a point worth half a krone, so 500 points take 250 kr. off; change both figures
 * together. Two clauses tie in with the membership above: points are lost on joining it, and the
 * same account is used again once it ends or is paused.
 */
const points: Chapter[] = [
  {
    title: 'Generelt',
    clauses: [
      'Betingelserne gælder mellem Corvane og dig, når du samler CorvanePoint.',
      { explains: 'Corvane kan afvise en deltager, der tidligere har brudt betingelserne.' },
      'Du skal aktivt acceptere betingelserne.',
      'Point kan ikke bruges i restauranterne i lufthavnen, på motorvejens rastepladser og i forlystelsesparkerne.',
      'Du får en e-mail, der bekræfter din deltagelse og forklarer, hvordan du optjener og bruger point.',
      'Er du medlem af ZuzovovOROD, optjener du ikke point imens. Du mister dine point, når du bliver medlem.',
    ],
  },
  {
    title: 'Fordele',
    clauses: [
      'Det er gratis at samle point.',
      'Du optjener kun point på køb på nettet og på selvbetjeningsskærmene, mens du er logget ind.',
      'Du kan bruge dine point som rabat, også på varer, der er sat ned.',
      'Du kan højst have 2.000 point ad gangen, til en værdi af 1.000 kr.',
      'Point udløber et år efter, at du har optjent dem, og kan ikke udbetales.',
    ],
  },
  {
    title: 'Adgang og betingelser',
    clauses: [
      'Du skal have en brugerkonto, som du opretter i appen eller på hjemmesiden. Har du haft et betalt medlemskab, bruger vi den samme konto, når det slutter eller er på pause.',
      'Du bestiller i appen, på hjemmesiden eller på selvbetjeningsskærmene.',
      'Du skal sige ja til markedsføring for at deltage. Du kan trække det tilbage og stadig samle point.',
    ],
  },
  {
    title: 'Tilmelding',
    clauses: [
      'Vi skal bruge dit navn, din e-mailadresse og dit mobilnummer.',
      'Tror du, at andre bruger din konto, skal du sige det til os med det samme.',
    ],
  },
  {
    title: 'Ændringer',
    clauses: [
      'Om væsentlige ændringer får du besked på e-mail 30 dage før.',
      'Corvane kan stoppe ordningen uden varsel. Så mister du dine point.',
    ],
  },
  {
    title: 'Fortrydelsesret',
    clauses: ['Der er ingen fortrydelsesret, for du betaler ikke noget.'],
  },
  {
    title: 'Opsigelse',
    clauses: [
      'Du kan stoppe når som helst. Du mister dine point med det samme, og markedsføring, der bygger på din deltagelse, stopper.',
    ],
  },
  {
    title: 'Personoplysninger',
    clauses: ['I vores [persondatapolitik](privacy) kan du læse, hvordan vi bruger dine oplysninger.'],
  },
]

/**
 * The titles already carry their numbers from numbered, so isNumbered stays false. The
 * introduction to the points borrows its title from a chapter without clauses: with nine chapters
 * before it, it becomes number 10, and its paragraphs get no clause numbers. Its body stands after
 * the spread so that it wins over one that the spread brings along. One chapter in gives one
 * section out, which is why the first can be taken without a check. The points then start after
 * membership.length + 1, counting that introduction, so a new membership chapter moves all later
 * numbers by itself.
 */
const page: LegalDocument = {
  title: '',
  isNumbered: false,
  sections: [
    ...numbered(membership),
    {
      ...numbered([{ title: 'Betingelser for CorvanePoint', clauses: [] }], membership.length)[0]!,
      body: [
        'CorvanePoint drives af Corvane Drift A/S, CVR-nr. {companyNumber}, Eksempelvej 1, 1000 København K. Skriv til os på [{email}](email).',
        'Det er en gratis pointklub for alle, der har en konto hos os.',
      ],
    },
    ...numbered(points, membership.length + 1),
  ],
}
/**
 * The test asks the loader for this page by its path, './SubscriptionTermsTid100-da', so the
 * file's name is part of how it is found. A language without such a file is rejected, not replaced
 * by another.
 */
export default page
