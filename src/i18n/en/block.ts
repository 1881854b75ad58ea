export const block = {
  title: 'Block this user?',
  titleNamed: 'Block {{name}}?',
  body: 'From now on you will not see their listings, messages or reviews.',
  conversations: 'Ongoing Dealroom conversations will be hidden from your list.',
  undo: 'You can unblock them at any time from your Profile screen.',
  note: 'The block works on your side — the other user is not notified.',
  confirm: 'Block',
  errors: {
    titles: {
      CANNOT_BLOCK_ADMIN: 'Cannot block',
      CANNOT_BLOCK_SELF: 'Cannot block',
      INVALID_USER_ID: 'Missing data',
      default: 'Could not block',
    },
    texts: {
      CANNOT_BLOCK_ADMIN:
        'This account cannot be blocked — it is a Brontavi™ administrator in charge of moderation. If you have a problem, write to {{email}}.',
      CANNOT_BLOCK_SELF:
        'You cannot block yourself. If you want to stop using your account, delete it in your Profile (the “delete account” link at the bottom of the screen).',
      INVALID_USER_ID: 'We could not tell whom you are blocking. Refresh the screen and try again.',
      default: 'Please try again in a moment. If the problem persists, write to {{email}}.',
    },
  },
}
