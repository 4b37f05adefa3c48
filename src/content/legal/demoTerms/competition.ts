import type { LegalDocument } from '../legalDocument'

/** Terms of the game in the burger chain's app. */
export const competition: LegalDocument = {
  title: 'Conditions of the competition in the app',
  isNumbered: true,
  intro: [
    "Win Zeffan.'s products.",
    'PLEASE READ THE CONDITIONS CAREFULLY.',
    'By taking part you accept these conditions.',
  ],
  sections: [
    {
      title: 'About the competition',
      body: [
        'The competition is run by Zeffan., that is Ulvane Group A/S, registration number 00000006, Eksempelvej 6, 8000 Aarhus C.',
        'The game in the app gives you drinks, accessories, desserts and the like. You need not buy anything, and prizes cannot be exchanged for cash.',
        'It runs from 1 May 2020 to 31 December 2020. There is one game per day, and so at most one prize per day.',
        'A prize is put into your basket, and you collect it by completing the order in the app. An order with nothing but the prize costs {currency} 0.',
        'The sale-of-goods act gives no right to complain about prizes. The competition is entertainment and marketing, and gives no claims.',
      ],
    },
    {
      title: 'Who may take part',
      body: [
        'Everyone with the app on a smartphone, except the employees of Ulvane Group, their households and those who run the competition. Whoever does not meet the conditions loses the prize.',
      ],
    },
    { title: 'How to take part', body: ['Install the app.'] },
    {
      title: 'Choosing the winners',
      body: [
        'The result of your game decides, for example three in a row, and is shown at once. One game and one win per day are the most.',
      ],
    },
    {
      title: 'Final provisions',
      body: [
        'We may change or cancel the competition at any time. No part of it may be passed on or published without the written consent of Ulvane Group.',
        'Danish law applies, and Danish courts or a competent board of appeal decide. We are not liable for prizes won by cheating.',
      ],
    },
  ],
}

/** Explains how the winners' addresses are used. */
export const competitionPrivacy: LegalDocument = {
  title: "Privacy notice of Zeffan.'s competition",
  intro: ['Version 01-05-2020', 'It only concerns winners who give their email address.'],
  sections: [
    {
      title: 'Data controller',
      body: [
        'Ulvane Group A/S, registration number 00000006, Eksempelvej 6, 8000 Aarhus C, www.ulvane-group.example',
      ],
    },
    { title: 'Purpose', body: ['Taking part in the competition, and sending the receipt.'] },
    {
      title: 'Legal basis',
      body: ['Our legitimate interest in documenting the prize, and our duty to issue receipts.'],
    },
    { title: 'Category', body: ['Your email address.'] },
    {
      title: 'Recipients',
      body: [['suppliers who run the app', 'partners who supply the goods and services of the game']],
    },
    {
      title: 'Transfers',
      body: [
        [
          'Eksempel Support Inc. in the USA: Privacy Shield',
          'Eksempel Support Ltd. in India: standard contractual clauses',
        ],
      ],
    },
    { title: 'Source', body: ['You gave the address when the prize was handed over.'] },
    { title: 'Storage', body: ['Until the competition ends; then it is deleted.'] },
    { title: 'Profiling', body: ['None.'] },
    {
      title: 'Your rights',
      body: [
        'Write to {email} to use them. The data protection authority has guidance on its web site, www.data-protection.example.',
      ],
    },
    { title: 'Access', body: ['You can learn which data we have about you.'] },
    { title: 'Rectification', body: ['You can have wrong data corrected.'] },
    { title: 'Erasure', body: ['You can have data deleted early in some cases.'] },
    { title: 'Restriction', body: ['You can have the use of your data restricted in some cases.'] },
    { title: 'Objection', body: ['You can object to the use of your data.'] },
    { title: 'Complaint', body: ['You can complain to the data protection authority.'] },
  ],
}
