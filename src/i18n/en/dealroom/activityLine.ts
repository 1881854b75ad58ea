export const activityLine = {
  finalized: 'Deal closed: the listing was withdrawn and moved to the archive',
  accepted: 'Stage: deal terms agreed — next steps in chat',
  rejected: 'Stage: negotiation broken off (declined) — details in chat',
  price: {
    agreed: 'Price: agreed at {{amount}} PLN',
    rejected: 'Price: the last proposal was declined — you can propose a new one in chat',
    own: 'Price: you proposed {{amount}} PLN — waiting for a decision: {{peer}}',
    others: 'Price: {{peer}} proposes {{amount}} PLN — accept, counter or decline',
  },
  visit: {
    agreed: 'Presentation: confirmed for {{date}}',
    rejected: 'Presentation: the last proposal was declined — you can propose a new date in chat',
    own: 'Presentation: you proposed {{date}} — waiting for a reply: {{peer}}',
    others: 'Presentation: {{peer}} proposes {{date}} — accept or propose another date in chat',
  },
  settled: 'Stage: agreed on {{what}} — the rest of the negotiation is in chat',
  settledPrice: 'price {{amount}} PLN',
  settledVisit: 'presentation {{date}}',
  start: {
    seller: 'Stage: start — you are the buyer. You can send {{peer}} a price or presentation date proposal',
    buyer: 'Stage: start — you are the seller. Waiting for the first move from {{peer}} (price or date)',
    counterparty: 'Stage: conversation open — agree on a price and/or a presentation date with {{peer}}',
  },
  fileReceived: 'Attachment from {{peer}} — open the chat to see the document',
  fileSent: 'Attachment sent — your partner sees it in chat',
  quote: '{{who}}: “{{text}}”',
  rest: 'Active thread — see the chat for details',
}
