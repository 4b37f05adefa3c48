/*
 * Supplies the English subscription terms as one document, with the paid membership first and the
 * free points club after it. Two arrays of chapters hold the bare wording, and numbered() turns
 * them into sections whose titles and clauses carry their numbers as text. The page joins both
 * runs, with a heading section between them, into one sequence of numbers.
 * subscriptionTermsPageLoader finds the module by its file name and returns the default export.
 * Markers such as {email} and {currency} stand in plain quotes, so they leave this module as
 * literal text.
 */
import type { LegalDocument } from '../legalDocument'
import { numbered, type Chapter } from './numbered'

/**
 * Only plain strings take a number; a nested array or an explains object keeps its place without
 * advancing the count. In "General" the age rule becomes 1.2, the explanation after it has no
 * number, and the duty to read the terms becomes 1.3. In "What you get" the three plans stand
 * between 2.1 and 2.2, so a list must stay right behind the clause that introduces it. Adding a
 * string renumbers the later clauses of its chapter, and adding a chapter also moves the points
 * terms.
 */
const membership: Chapter[] = [
  {
    title: 'General',
    clauses: [
      'These terms apply between Corvane Drift A/S (“Corvane”) and you while you are a member of ZuzovovOROD.',
      'You have to be 18 or older and live in Denmark to become a member.',
      { explains: 'Corvane can refuse or end a membership if you have broken its terms before.' },
      'You have to read these terms and accept them actively before you join.',
      'The membership cannot be used in the restaurants in the airport, at the motorway services and in the amusement parks.',
      'You get a confirmation at the email address of your account.',
      'If you join again within 12 months, you do not get the welcome gifts again.',
    ],
  },
  {
    title: 'What you get',
    clauses: [
      'For a fixed price a month you get a discount when you buy from Corvane. There are three plans:',
      [
        'ZuzovovOROD Basic: 30% discount',
        'ZuzovovOROD Premium: 40% discount',
        'ZuzovovOROD Exclusive: 50% discount',
      ],
      'The discount cannot be combined with other offers.',
      'If you joined ZuzovovOROD Premium before 1 January 2022, you keep the discount of that time.',
      'The discount applies to the part of a purchase up to:',
      [
        'ZuzovovOROD Basic: {currency} 150',
        'ZuzovovOROD Premium: {currency} 600',
        'ZuzovovOROD Exclusive: {currency} 600',
      ],
      'The membership is personal and cannot be passed on.',
    ],
  },
  {
    title: 'How you use it',
    clauses: [
      'You need a user account, which you create in the app or on the web site.',
      'The discount is taken off when you order in the app, on the web site or at the self-service units in the restaurants while you are logged in.',
      'In special cases a restaurant can refuse an order.',
      'If you need help, ask the staff or write to [{email}](email).',
    ],
  },
  {
    title: 'Signing up',
    clauses: [
      'Your data have to be right, and you correct them when they change.',
      'We need your name, date of birth, email address and card details.',
      'If you think that others use your account, tell us at once.',
    ],
  },
  {
    title: 'Payment and consent to recurring payments',
    clauses: [
      'The monthly price stands beside the plan that you choose.',
      'The first month is charged at once. After that, the amount is charged automatically once a month.',
      'When you join, you agree to the recurring payments. If you withdraw your consent, the membership ends.',
      'It is up to you that there is money in the account and that your card is valid.',
    ],
  },
  {
    title: 'Changes',
    clauses: [
      'If we change the price or the terms, we tell you by email at least 30 days before.',
      'You can cancel the membership if you do not agree to the change.',
      'If you do not cancel it, you have accepted the change.',
      'Changes in your favour apply at once.',
    ],
  },
  {
    title: 'Right of withdrawal',
    clauses: [
      'Normally you can withdraw from an online purchase within 14 days.',
      'Your benefits start at once. You therefore waive this right when you join, and accept that separately.',
    ],
  },
  {
    title: 'Cancelling and pausing',
    clauses: [
      'You can cancel the membership at any time. You keep the benefits for the rest of the month that you have paid for, and get no money back.',
      'You cancel it in the app or on the web site.',
      'You can pause the membership. If you start it again, these terms still apply.',
    ],
  },
  {
    title: 'Personal data',
    clauses: ['Our [privacy policy](privacy) tells how we use your data.'],
  },
]

/**
 * Chapter numbers here depend on the offset that the page passes: after nine membership chapters
 * and one heading section, "General" becomes 11 and "Personal data" 18. Some clauses repeat those
 * of the membership word for word, but they are separate strings, so a change that concerns both
 * has to be made in both arrays.
 */
const points: Chapter[] = [
  {
    title: 'General',
    clauses: [
      'These terms apply between Corvane and you while you collect CorvanePoint.',
      { explains: 'Corvane can refuse anyone who has broken the terms before.' },
      'You have to accept the terms actively.',
      'Points cannot be used in the restaurants in the airport, at the motorway services and in the amusement parks.',
      'You get an email that confirms your membership and explains how to earn and use points.',
      'While you are a member of ZuzovovOROD you earn no points. You lose your points when you become a member.',
    ],
  },
  {
    title: 'Benefits',
    clauses: [
      'Collecting points is free.',
      'You earn points only on purchases online and at the self-service units while you are logged in.',
      'You can use your points as a discount, also on products with a reduced price.',
      'You can hold 2,000 points at a time, worth {currency} 1,000.',
      'Points expire one year after you earned them and cannot be paid out.',
    ],
  },
  {
    title: 'Access and conditions',
    clauses: [
      'You need a user account, which you create in the app or on the web site. If you have had a paid membership, we use the same account when it ends or is paused.',
      'You order in the app, on the web site or at the self-service units.',
      'You have to agree to marketing to take part. You can withdraw that and still collect points.',
    ],
  },
  {
    title: 'Signing up',
    clauses: [
      'We need your name, email address and mobile number.',
      'If you think that others use your account, tell us at once.',
    ],
  },
  {
    title: 'Changes',
    clauses: [
      'We tell you of important changes by email 30 days before.',
      'Corvane can end the programme at once. You then lose your points.',
    ],
  },
  {
    title: 'Right of withdrawal',
    clauses: ['There is no right of withdrawal, since you pay nothing.'],
  },
  {
    title: 'Leaving',
    clauses: [
      'You can leave at any time. You lose your points at once, and marketing that rests on your membership stops.',
    ],
  },
  {
    title: 'Personal data',
    clauses: ['Our [privacy policy](privacy) tells how we use your data.'],
  },
]

/**
 * The middle section uses numbered() just for its title. One chapter goes in, so exactly one
 * section comes out and [0]! holds; the offset of 9 gives it number 10. Its empty body is replaced
 * because body comes after the spread; in the other order the three paragraphs would be lost. They
 * don't pass through numbered(), so there is no 10.1. The + 1 in the next call counts this
 * section, otherwise the points terms would start at 10 again.
 */
const page: LegalDocument = {
  title: 'Subscription terms of ZuzovovOROD',
  isNumbered: false,
  sections: [
    ...numbered(membership),
    {
      ...numbered([{ title: 'Terms of CorvanePoint', clauses: [] }], membership.length)[0]!,
      body: [
        'CorvanePoint is run by Corvane Drift A/S, registration number {companyNumber}, Eksempelvej 1, 1000 Copenhagen K. Write to us at [{email}](email).',
        'It is a free points club for everyone who has an account with us.',
        'You earn points when you order, and pay with them another time.',
      ],
    },
    ...numbered(points, membership.length + 1),
  ],
  closing: ['Note: this is a translation. In case of doubt, the Danish version prevails.'],
}
/**
 * The glob in index.ts asks for the default export, so a named export alone would not do. The file
 * name counts too: the loader adds ".ts" to its key and throws if no path matches.
 */
export default page
