export const step4 = {
  header: 'Price and fees',
  sections: {
    priceRent: 'Monthly rent',
    priceSell: 'Total price',
    deposit: 'Deposit',
    adminFee: 'Admin fee',
    rentAdditionalFees: 'Additional fees',
  },
  rentPriceHint:
    'This is the monthly rent of the home alone, without administration fees. Choose the additional fees (owners’ association, utilities etc.) below.',
  rentAdditionalFeesNone: 'None',
  rentAdditionalFeesHint:
    'The fee to the owners’ association or administration, apart from the rent. Choose it from the list, or leave “None” if the tenant will learn it at the viewing.',
  placeholders: {
    amount: 'Enter amount',
  },
  analytics: {
    pricePerSqm: 'Price per m²',
    less: 'Price per m² lower by {{amount}}',
    more: 'Price per m² higher by {{amount}}',
    marketStatus: {
      bargain: 'BARGAIN',
      market: 'AT MARKET',
      overpriced: 'ABOVE MARKET',
    },
    diffFromAverage: '{{sign}}{{percent}}% vs average',
    emptyHint: 'Enter floor area in Step 3 and price to view and adjust market analysis.',
    estimatedRoi: 'Est. annual yield',
  },
  footerHint:
    'Keep the amounts clear for buyers and tenants; when selling, add the admin fee if there is one. The price per m² and the comparison with a simplified average are a rough guide, not an expert valuation or a full market analysis.',
  commission: {
    badge: 'Brontavi™ Agent',
    titleDefault: 'Your commission',
    titleZero: 'No-commission listing',
    subtitleZero:
      'Buyers pay no commission on this listing. The “No commission” note attracts attention and builds trust.',
    subtitleDefaultPrefix: 'The listing price stays unchanged. Buyers will see a note that',
    subtitleDefaultSuffix: 'of the price is your commission — paid to you directly after the transaction closes.',
    subtitleVatNote:
      'Commission is gross (VAT included). The buyer pays nothing beyond the listing price and the agreed commission.',
    addDefault: 'Commission {{percent}}',
    addZero: 'No commission',
    label: 'Commission',
    stepHint: 'step {{step}}',
    amountLabelFromPrice: 'of listing price',
    amountZero: 'NO COMMISSION',
    amountHintZero: 'The buyer pays no commission.',
    amountHintDefault: 'Your agent fee for the transaction.',
    dualInputHint: 'Enter the commission as a percentage or as an amount — the other field follows.',
    amountSyncPercent: 'Equals {{percent}} of the listing price.',
    warnMinOnly: 'Commission: 0% (none) or at least {{min}} of the gross listing price.',
  },
}
