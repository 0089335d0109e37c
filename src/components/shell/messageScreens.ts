// Conversations between members.

export { MessageThreadScreen } from '@/components/messages/thread/MessageThreadScreen';
