// What members make events, posts and invitations with.

export { InvitePeopleScreen } from '@/components/event-detail/InvitePeopleScreen';
export { CreateManageScreen } from '@/components/create/manage/CreateManageScreen';
export { CreatorStudioEventRoom } from '@/components/create/studio/CreatorStudioEventRoom';
