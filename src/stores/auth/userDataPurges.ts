import { isNativePushEnabled } from '@/services/notifications/pushPermission';

type Purge = (ownerId: string | undefined) => Promise<unknown>;

/**
 * A store made with `createMemberStore` needs no entry of its own. Each module is imported even if this run hasn't used
 * it, because it may have stored data on the device earlier.
 */
const USER_DATA_PURGES: Purge[] = [
  async () => (await import('@/core/storage/memberStore')).clearMemberStores(),
  async () =>
    (await import('@/stores/shell/useHomeNavigationStore')).useHomeNavigationStore
      .getState()
      .clearPendingSharedNavigation(),
  async () => (await import('@/stores/shell/useGuidedTourStore')).useGuidedTourStore.getState().stop(),
  async () => (await import('@/stores/shell/useActionMenuStore')).dismissActionMenu(),
  async () => (await import('@/platform/feedback/alertQueue')).dismissAlerts(),
  async () => (await import('@/core/cache/invalidation')).invalidateOnLogout(),
  async () =>
    (await import('@/stores/auth/useActingIdentityStore')).useActingIdentityStore.getState().reset(),
  async () =>
    (
      await import('@/stores/professional/useProfessionalHomePreferenceStore')
    ).useProfessionalHomePreferenceStore
      .getState()
      .reset(),
  async () => (await import('@/services/auth/resume/pendingActions')).clearPendingAuthAction(),
  async () => (await import('@/services/shell/navigation/returnTarget')).forgetReturnTarget(),
  async (ownerId) =>
    (await import('@/services/discovery/seenEventsStorage')).clearSeenDiscoveryEventsForUser(ownerId),
  async () =>
    (await import('@/stores/onboarding/useOnboardingStore')).useOnboardingStore.getState().clearOnLogout(),
  async () => (await import('@/stores/social/contentShadow')).clearContentShadow(),
  async () => (await import('@/stores/pulse/pulsePurge')).clearPulseOnLogout(),
  async () =>
    (await import('@/stores/stories/storyViewerSession')).useStoryViewerSessionStore.getState().clear(),
  async (ownerId) =>
    (await import('@/stores/social/useFollowStore')).useFollowStore.getState().clearOnLogout(ownerId),
  async () =>
    (await import('@/stores/profile/useProfileStore')).useProfileStore.getState().clearProfileOnLogout(),
  async () =>
    (await import('@/stores/geography/useDiscoveryContextStore')).useDiscoveryContextStore.getState().reset(),
  async () => (await import('@/services/events/invites/pendingInviteSecrets')).clearPendingInviteSecrets(),
  async () => (await import('@/services/map/locationInterests')).clearMapLocationInterests(),
  async () => (await import('@/services/auth/recovery/reauthentication')).clearReauthentication(),
  async () => (await import('@/services/auth/profileRole')).invalidateProfileRole(),
  async () => (await import('@/services/events/backendEventIds')).clearBackendWatchEventIdCache(),
  async () =>
    (await import('@/stores/home/useHomeSearchableEventsStore')).useHomeSearchableEventsStore
      .getState()
      .setSearchableEvents([]),
  async () => (await import('@/domain/discovery/feed/pipelineDiagnostics')).resetEventsPipelineDiagnostics(),
  // Remove the shown notifications. Otherwise, anybody could read the member's messages in them, even on a locked
  // phone.
  async () =>
    isNativePushEnabled() &&
    (await import('@/platform/notifications/pushNotifications')).dismissShownNotifications(),
  async () => (await import('@/services/festivals/scheduleCopy')).clearMemberScheduleCopies(),
  async (ownerId) => (await import('@/core/storage/ownedStorage')).clearAllOwnedAsyncJson(ownerId),
];

export async function clearUserOwnedAppData({ userId }: { userId?: string } = {}): Promise<void> {
  await Promise.allSettled(USER_DATA_PURGES.map((purge) => purge(userId)));
}
