export { CrewScreen } from '@/components/messages/crews/CrewScreen';
export { CrewsScreen } from '@/components/messages/crews/CrewsScreen';
export { EventChatPickerScreen } from '@/components/messages/inbox/EventChatPickerScreen';
export { InboxScreen } from '@/components/messages/inbox/InboxScreen';
export { NewMessageScreen } from '@/components/messages/inbox/NewMessageScreen';
export { MessageThreadScreen } from '@/components/messages/thread/MessageThreadScreen';
