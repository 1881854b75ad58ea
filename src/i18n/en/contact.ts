export const contact = {
  brand: 'Brontavi™ Contact',
  brandDealrooms: 'Brontavi™ Dealrooms',
  write: 'Message',
  writeA11y: 'Message {{name}}',
  peerFallback: 'User #{{id}}',
  empty: {
    title: 'Direct conversations',
    subtitle: 'Your 1:1 chats with other Brontavi™ users show up here. They are not tied to any listing.',
    hint: 'To start a conversation, tap “Message” on a partner card or a user profile.',
  },
  list: {
    directBadge: 'Direct',
    edit: 'Edit',
    done: 'Done',
    editHint: 'Drag to reorder. Tap a name to edit it.',
    manageHint: 'Manage your conversations',
    deleteTitle: 'Delete this conversation?',
    deleteMessage: 'Chat history with {{name}} will be permanently deleted. This cannot be undone.',
    deleteConfirm: 'Delete',
    deleteCancel: 'Cancel',
    deleteFailed: 'Could not delete the conversation.',
    renameTitle: 'Display name',
    renamePlaceholder: 'e.g. Agent — downtown',
    renameSave: 'Save',
  },
  chat: {
    eyebrow: 'Brontavi™ Contact',
    placeholder: 'Write a message…',
  },
  floating: {
    title: 'Active chats',
  },
  errors: {
    title: 'Message',
    loginRequired: 'Sign in to send a message.',
    openFailed: 'Could not open the chat.',
    serverNotReady: 'Direct messaging requires a Brontavi™ server update. Please try again shortly.',
  },
  push: {
    channel: 'Direct messages',
    title: 'Message',
  },
}
