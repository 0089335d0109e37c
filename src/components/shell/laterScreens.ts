// The screens that people need first, apart from the home feed. A browser fetches them as one script, when one of them
// opens or after the feed has loaded. This script also contains code that the other groups of screens share, so it is
// loaded before theirs.

import '@i18n/allEnglish';

export { AuthCallbackScreen } from '@/components/auth/AuthCallbackScreen';
export { CompleteProfileScreen } from '@/components/auth/CompleteProfileScreen';
export { MagicLinkScreen } from '@/components/auth/email/MagicLinkScreen';
export { ActionPromptScreen } from '@/components/auth/methods/ActionPromptScreen';
export { PrivateEventGateScreen } from '@/components/auth/methods/PrivateEventGateScreen';
export { SignInScreen } from '@/components/auth/methods/SignInScreen';
export { ResetPasswordScreen } from '@/components/auth/password/ResetPasswordScreen';
export { PhoneOtpScreen } from '@/components/auth/phone/PhoneOtpScreen';
export { PhoneSignInScreen } from '@/components/auth/phone/PhoneSignInScreen';
export { EventAttendeesScreen } from '@/components/event-detail/EventAttendeesScreen';
export { EventDetailScreen } from '@/components/event-detail/EventDetailScreen';
export { MyPlansScreen } from '@/components/event-detail/plans/MyPlansScreen';
export { EventCommentsScreen } from '@/components/event-room/EventCommentsScreen';
export { FestivalScheduleScreen } from '@/components/festivals/FestivalScheduleScreen';
export { FestivalSessionDetailScreen } from '@/components/festivals/FestivalSessionDetailScreen';
export { FollowingFeed } from '@/components/following/feed/FollowingFeed';
export { FollowingLiveListScreen } from '@/components/following/lists/FollowingLiveListScreen';
export { FollowingRecentActivityListScreen } from '@/components/following/lists/FollowingRecentActivityListScreen';
export { FollowingScenesNearYouListScreen } from '@/components/following/lists/FollowingScenesNearYouListScreen';
export { FollowingStoriesListScreen } from '@/components/following/lists/FollowingStoriesListScreen';
export { TypedFollowingListScreen } from '@/components/following/lists/TypedFollowingListScreen';
export { HospitalityEventDetailScreen } from '@/components/hospitality/HospitalityEventDetailScreen';
export { EventFilterSheet } from '@/components/home/filters/EventFilterSheet';
export { HomeMapView } from '@/components/map/home/HomeMapView';
export { MapWarmUp } from '@/components/map/home/MapWarmUp';
export { CityScreen } from '@/components/onboarding/steps/CityScreen';
export { FanPassportPreviewScreen } from '@/components/onboarding/steps/FanPassportPreviewScreen';
export { InterestsScreen } from '@/components/onboarding/steps/InterestsScreen';
export { LanguageCultureScreen } from '@/components/onboarding/steps/LanguageCultureScreen';
export { LetsGoScreen } from '@/components/onboarding/steps/LetsGoScreen';
export { LocationPermissionScreen } from '@/components/onboarding/steps/LocationPermissionScreen';
export { PrivacyScreen } from '@/components/onboarding/steps/PrivacyScreen';
export { ProfileBasicsScreen } from '@/components/onboarding/steps/ProfileBasicsScreen';
export { TribesScreen } from '@/components/onboarding/steps/TribesScreen';
export { VibeScreen } from '@/components/onboarding/steps/VibeScreen';
export { WorldCupHostCityScreen } from '@/components/onboarding/world-cup/WorldCupHostCityScreen';
export { WorldCupModeScreen } from '@/components/onboarding/world-cup/WorldCupModeScreen';
export { WorldCupPreferencesScreen } from '@/components/onboarding/world-cup/WorldCupPreferencesScreen';
export { WorldCupTeamsScreen } from '@/components/onboarding/world-cup/WorldCupTeamsScreen';
export { ProfessionalHomeAction } from '@/components/professional/workspace/ProfessionalHomeAction';
export { ProfileTab } from '@/components/profile/tab/ProfileTab';
export {
  PulseHighlightsListScreen,
  PulseLiveListScreen,
} from '@/components/pulse/lists/PulseHighlightSurfaceListScreen';
export { PulseRsvpActivityListScreen } from '@/components/pulse/lists/PulseRsvpActivityListScreen';
export { PulsePostDetailScreen } from '@/components/pulse/posts/PulsePostDetailScreen';
export { PulseTabExperience } from '@/components/pulse/tab/PulseTabExperience';
export { SceneStatusComposerSheet } from '@/components/scene-status/SceneStatusComposerSheet';
export { HomeSearch } from '@/components/search/HomeSearch';
export { CardCaptureHosts } from '@/components/share/CardCaptureHosts';
export { ShareSheet } from '@/components/share/ShareSheet';
export { PushOfferHost } from '@/components/shell/hosts/PushOfferHost';
export { WelcomeBackHost } from '@/components/shell/hosts/WelcomeBackHost';
export { ContactDiscoveryScreen } from '@/components/social/contacts/ContactDiscoveryScreen';
export { FollowersListScreen } from '@/components/social/directory/FollowersListScreen';
export { FollowingListScreen } from '@/components/social/directory/FollowingListScreen';
export { FollowingSuggestedListScreen } from '@/components/social/suggestions/FollowingSuggestedListScreen';
export { FollowingUsersListScreen } from '@/components/social/suggestions/FollowingUsersListScreen';
export { PublicSceneLink } from '@/components/stories/PublicSceneLink';
export { StoryViewerModal } from '@/components/stories/viewer/StoryViewerModal';
export { TravelModeScreen } from '@/components/travel/TravelModeScreen';
export { TravelTripDetailSheet } from '@/components/travel/TravelTripDetailSheet';
