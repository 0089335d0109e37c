// What members make events, posts and invitations with.

export { InvitePeopleScreen } from '@/components/event-detail/InvitePeopleScreen';
