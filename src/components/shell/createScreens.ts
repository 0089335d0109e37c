// Screens for creating events, posts and invitations.

export { CreateCameraComposerScreen } from '@/components/create/composer/CreateCameraComposerScreen';
export { CreateLiveEndedScreen } from '@/components/create/live/CreateLiveEndedScreen';
export { GoLiveDetailsScreen } from '@/components/create/live/GoLiveDetailsScreen';
export { CreatePromoteScreen } from '@/components/create/promote/CreatePromoteScreen';
export { CreateSuccessScreen } from '@/components/create/success/CreateSuccessScreen';
export { InvitePeopleScreen } from '@/components/event-detail/InvitePeopleScreen';
export { CreateManageScreen } from '@/components/create/manage/CreateManageScreen';
export { CreatorStudioEventRoom } from '@/components/create/studio/CreatorStudioEventRoom';
export { CreateTabExperience } from '@/components/create/tab/CreateTabExperience';
export { CreateGeneralPostUpdateScreen } from '@/components/create/wizard/CreateGeneralPostUpdateScreen';
export { CreateEditEventRedirect } from '@/components/create/canvas/CreateEditEventRedirect';
export { CreateEventCanvasScreen } from '@/components/create/canvas/CreateEventCanvasScreen';
export { NewEventRedirect } from '@/components/create/canvas/NewEventRedirect';
export { CreateSettingsScreen } from '@/components/create/settings/CreateSettingsScreen';
export { CreateCategoryScreen } from '@/components/create/wizard/CreateCategoryScreen';
export { CreateDetailsScreen } from '@/components/create/wizard/CreateDetailsScreen';
export { CreatePreviewScreen } from '@/components/create/wizard/CreatePreviewScreen';
export { CreateVenuePromoScreen } from '@/components/create/worldCup/CreateVenuePromoScreen';
export { CreateWorldCupPostUpdateScreen } from '@/components/create/worldCup/CreateWorldCupPostUpdateScreen';
export { WorldCupSceneScreen } from '@/components/create/worldCup/WorldCupSceneScreen';
