import { switchSetting } from './settings';

/**
 * Switches from environment variables, which can't change while the app runs. For switches that the backend sends, see
 * the remote flags in `core/flags`.
 */
export const featureFlags = {
  appStoreReviewSafeContent: switchSetting(
    'APP_STORE_REVIEW_SAFE_CONTENT',
    process.env.EXPO_PUBLIC_APP_STORE_REVIEW_SAFE_CONTENT,
    false,
  ),
  enableAcquisitionFirstObservedOpen: switchSetting(
    'ENABLE_ACQUISITION_FIRST_OBSERVED_OPEN',
    process.env.EXPO_PUBLIC_ENABLE_ACQUISITION_FIRST_OBSERVED_OPEN,
    true,
  ),
  enableAnalytics: switchSetting('ENABLE_ANALYTICS', process.env.EXPO_PUBLIC_ENABLE_ANALYTICS, true),
  enableAndroidPush: switchSetting('ENABLE_ANDROID_PUSH', process.env.EXPO_PUBLIC_ENABLE_ANDROID_PUSH, true),
  enableAudioRooms: switchSetting('ENABLE_AUDIO_ROOMS', process.env.EXPO_PUBLIC_ENABLE_AUDIO_ROOMS, true),
  enableBackendWrites: switchSetting(
    'ENABLE_BACKEND_WRITES',
    process.env.EXPO_PUBLIC_ENABLE_BACKEND_WRITES,
    true,
  ),
  enableBetaInviteOnly: switchSetting(
    'ENABLE_BETA_INVITE_ONLY',
    process.env.EXPO_PUBLIC_ENABLE_BETA_INVITE_ONLY,
    false,
  ),
  enableCityMap: switchSetting('ENABLE_CITY_MAP', process.env.EXPO_PUBLIC_ENABLE_CITY_MAP, true),
  enableContactDiscovery: switchSetting(
    'ENABLE_CONTACT_DISCOVERY',
    process.env.EXPO_PUBLIC_ENABLE_CONTACT_DISCOVERY,
    true,
  ),
  enableCrashReporting: switchSetting(
    'ENABLE_CRASH_REPORTING',
    process.env.EXPO_PUBLIC_ENABLE_CRASH_REPORTING,
    true,
  ),
  enableCrewMessaging: switchSetting(
    'ENABLE_CREW_MESSAGING',
    process.env.EXPO_PUBLIC_ENABLE_CREW_MESSAGING,
    false,
  ),
  enableDms: switchSetting('ENABLE_DMS', process.env.EXPO_PUBLIC_ENABLE_DMS, true),
  enableGlobalMapRollups: switchSetting(
    'ENABLE_GLOBAL_MAP_ROLLUPS',
    process.env.EXPO_PUBLIC_ENABLE_GLOBAL_MAP_ROLLUPS,
    true,
  ),
  enableGoLive: switchSetting('ENABLE_GO_LIVE', process.env.EXPO_PUBLIC_ENABLE_GO_LIVE, true),
  enableGuestHub: switchSetting('ENABLE_GUEST_HUB', process.env.EXPO_PUBLIC_ENABLE_GUEST_HUB, true),
  enableIosPush: switchSetting('ENABLE_IOS_PUSH', process.env.EXPO_PUBLIC_ENABLE_IOS_PUSH, true),
  enableLiveStreaming: switchSetting(
    'ENABLE_LIVE_STREAMING',
    process.env.EXPO_PUBLIC_ENABLE_LIVE_STREAMING,
    true,
  ),
  enableMapbox: switchSetting('ENABLE_MAPBOX', process.env.EXPO_PUBLIC_ENABLE_MAPBOX, true),
  enableMixedTimelineFeed: switchSetting(
    'ENABLE_MIXED_TIMELINE_FEED',
    process.env.EXPO_PUBLIC_ENABLE_MIXED_TIMELINE_FEED,
    true,
  ),
  enablePulseMediaUpload: switchSetting(
    'ENABLE_PULSE_MEDIA_UPLOAD',
    process.env.EXPO_PUBLIC_ENABLE_PULSE_MEDIA_UPLOAD,
    true,
  ),
  enableProfileLikes: switchSetting(
    'ENABLE_PROFILE_LIKES',
    process.env.EXPO_PUBLIC_ENABLE_PROFILE_LIKES,
    true,
  ),
  enableScenePassportHistory: switchSetting(
    'ENABLE_SCENE_PASSPORT_HISTORY',
    process.env.EXPO_PUBLIC_ENABLE_SCENE_PASSPORT_HISTORY,
    true,
  ),
  enableYoutubeHighlights: switchSetting(
    'ENABLE_YOUTUBE_HIGHLIGHTS',
    process.env.EXPO_PUBLIC_ENABLE_YOUTUBE_HIGHLIGHTS,
    true,
  ),
  enableYoutubeLive: switchSetting('ENABLE_YOUTUBE_LIVE', process.env.EXPO_PUBLIC_ENABLE_YOUTUBE_LIVE, true),
  enableYoutubeTrendingClips: switchSetting(
    'ENABLE_YOUTUBE_TRENDING_CLIPS',
    process.env.EXPO_PUBLIC_ENABLE_YOUTUBE_TRENDING_CLIPS,
    true,
  ),
  worldCupProfileSourceOfTruth: switchSetting(
    'WORLD_CUP_PROFILE_SOURCE_OF_TRUTH',
    process.env.EXPO_PUBLIC_WORLD_CUP_PROFILE_SOURCE_OF_TRUTH,
    true,
  ),
};
