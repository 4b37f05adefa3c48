import type { LegalDocument } from '../legalDocument'

/** The burger chain's trading conditions in English, as the demo shows them. */
export const terms: LegalDocument = {
  title: "Zeffan.'s trading conditions",
  sections: [
    {
      title: 'General',
      body: [
        'By using the app or ordering you accept these terms, so please read them before you order. We may change them at any time without notice; the terms that you accept when ordering apply to your order.',
        'Questions? Write to [{email}](email).',
      ],
    },
    {
      title: 'Order',
      body: [
        'The app confirms your order when it is complete, and a receipt follows by email. The pickup time in the app and the receipt mean that we have received and accepted it. On very busy days a restaurant may have no room for an order.',
      ],
    },
    {
      title: 'Change or cancellation',
      body: ['The consumer contracts act gives no right of withdrawal for food.'],
    },
    {
      title: 'Pickup',
      body: [
        'You can only order for the same day. The food is ready in the restaurant that you chose at the time on your receipt. Show the receipt in the app, where the order number stands too.',
        'Food that is not collected within half an hour is thrown away and charged in full. You are welcome to eat in the restaurant.',
      ],
    },
    {
      title: 'Prices and payment',
      body: [
        'Prices are our ordinary prices in Danish kroner with VAT and taxes. We reserve the right to correct typing errors and to follow changes of VAT and taxes.',
        'You pay in the app when you order, with MobilePay or a card issued in the Nordic countries:',
        ['Dankort and VISA/Dankort', 'VISA and Visa Electron', 'Eurocard/MasterCard'],
        'There is no card fee, and the invoice comes by email. If the payment fails, we make the food all the same and you pay when you collect it.',
      ],
    },
    {
      title: 'Promotions and discount coupons in the app',
      body: [
        'Promotions run for a time and have conditions of their own. Redeem them by showing the app or the code. The restaurants may have offers that the app does not.',
      ],
    },
    {
      title: 'Complaints',
      body: [
        'Is something wrong with the food? Tell the restaurant that made it, or write to [{email}](email).',
        'You can also turn to the public complaints boards; the [consumer portal](consumerPortal) tells how. Customers in other EU countries can use the [online complaints portal](complaintsEu). Give [{email}](email) as our address there.',
      ],
    },
    {
      title: 'Data controller',
      body: [
        'Ulvane Group A/S is the controller of the personal data that you enter when you order and buy, here and in its [web shop](cateringSite).',
      ],
    },
    {
      title: 'Contact information',
      body: [
        'Ulvane Group A/S, registration number 00000006, Eksempelvej 6, 8000 Aarhus C',
        'See the [help centre for data protection](privacyHelp), write to [privacy@ulvane-group.example](privacyEmail), or call {phone}.',
      ],
    },
    {
      title: 'Purposes',
      body: [
        [
          'completing purchases in the web shop',
          'looking after our customers',
          'legal duties such as bookkeeping',
          'telling earlier buyers about products like those that they bought',
        ],
      ],
    },
    {
      title: 'Legal basis',
      body: [
        [
          'the purchase: article 6 of the data protection regulation, letter b',
          'marketing and accounting law: letter c',
          'our legitimate interest in managing customer data: letter f',
        ],
      ],
    },
    {
      title: 'Categories of personal data',
      body: [['contact details', 'order and payment details', 'IP addresses']],
    },
    {
      title: 'Recipients',
      body: [
        [
          'suppliers of the software that runs the web site',
          'hosting companies',
          'partners who supply goods and services',
          'auditors, lawyers and other advisers',
        ],
      ],
    },
    {
      title: 'Transfers to third countries',
      body: [
        'Two suppliers of IT support may see personal data: Eksempel Support Ltd. in India and Eksempel Support Inc. in the USA.',
      ],
    },
    {
      title: 'Basis of the transfers',
      body: [
        [
          'India: standard contractual clauses (article 46)',
          'USA: certification under the EU-US Privacy Shield (article 45)',
        ],
      ],
    },
    { title: 'Source of the data', body: ['You gave them to us when you bought in the web shop.'] },
    {
      title: 'Storage',
      body: [
        'Accounting law makes us keep orders and payments for 72 months. Other personal data are deleted 6 days after collection.',
      ],
    },
    { title: 'Profiling', body: ['We make no profiles of you.'] },
    { title: 'Cookies', body: ['The web shop has [a page about its cookies](cookiePage).'] },
    {
      title: 'Your rights',
      body: ['Use them through the [help centre for data protection](privacyHelp).'],
    },
    { title: 'Access', body: ['You can learn which data we have about you.'] },
    { title: 'Rectification', body: ['You can have wrong data corrected.'] },
    { title: 'Erasure', body: ['You can have data deleted, except for what we still have to keep.'] },
    {
      title: 'Restriction',
      body: ['You can have the use of your data restricted. You may then be unable to use the web shop.'],
    },
    { title: 'Objection', body: ['You can object to our use of your data.'] },
    {
      title: 'Data portability',
      body: [
        'You can have your data in a common format. The [data protection authority](dataProtection) explains how.',
      ],
    },
    {
      title: 'Complaint',
      body: ['You can complain to the [data protection authority](dataProtection).'],
    },
  ],
}
