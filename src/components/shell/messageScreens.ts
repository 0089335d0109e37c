// Conversations between members.

export { InboxScreen } from '@/components/messages/inbox/InboxScreen';
export { NewMessageScreen } from '@/components/messages/inbox/NewMessageScreen';
export { MessageThreadScreen } from '@/components/messages/thread/MessageThreadScreen';
