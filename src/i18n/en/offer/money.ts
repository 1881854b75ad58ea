export const money = {
  onRequest: 'Price on request',
  inListing: 'Listed at {{price}}',
  commission: {
    missing: 'Enter your commission (percent).',
    noNumber: 'The commission has to be a number.',
    tooSmall: 'Agent commission: 0% (none) or at least {{min}} of the listing price.',
    noAmount: 'Enter the commission amount and the listing price.',
    less: 'Commission {{step}} lower',
    more: 'Commission {{step}} higher',
    clear: 'Remove the commission',
  },
}
