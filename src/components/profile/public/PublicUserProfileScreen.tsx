import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { PhotoScreen } from '@design/layout/PhotoScreen';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ResourceNotFoundState } from '@/components/states/ResourceNotFoundState';
import { buildPublicProfilePassportSections } from '@/domain/profile/public/passportSections';
import {
  buildPublicProfileActivityItems,
  buildPublicProfileSceneHistory,
} from '@/domain/profile/public/profileActivity';
import {
  buildPublicProfileBadges,
  resolvePublicProfileCity,
  resolvePublicProfileCreatedEvents,
  resolvePublicProfileUpcomingEvents,
} from '@/domain/profile/public/profileSections';
import { compareScenes } from '@/domain/profile/public/sharedScene';
import type { PublicUserProfile } from '@/domain/profile/publicProfile';
import type { VisibleSceneStatus } from '@/domain/scene-status/sceneStatus';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useProfileMenu } from '@/hooks/profile/useProfileMenu';
import { usePublicProfile } from '@/hooks/profile/usePublicProfile';
import { useQuietArrival } from '@/hooks/reads/useQuietArrival';
import { useVisibleSceneStatuses } from '@/hooks/scene-status/useVisibleSceneStatuses';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { shareProfile } from '@/stores/profile/shareProfile';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { ProfileSectionErrorBoundary } from './ProfileSectionErrorBoundary';
import { PublicProfessionalShowcase } from './PublicProfessionalShowcase';
import { PublicProfileActions } from './PublicProfileActions';
import { PublicProfileActivitySection } from './PublicProfileActivitySection';
import { PublicProfileBadgesRow } from './PublicProfileBadgesRow';
import { PublicProfileMutualsRow, PublicProfileSharedScene } from './PublicProfileConnections';
import { PublicProfileEventsSection } from './PublicProfileEventsSection';
import { PublicProfileHero } from './PublicProfileHero';
import { PublicProfileMomentsGrid } from './PublicProfileMomentsGrid';
import { PublicProfilePassportChips } from './PublicProfilePassportChips';
import { UnavailableProfile } from './UnavailableProfile';

interface KnownIdentity {
  displayName?: string;
  username?: string;
  avatarUrl?: string;
}

interface PublicUserProfileScreenProps {
  userId: string;
  initialIdentity?: KnownIdentity;
  event?: { id: string; title: string };
  inviterName?: string;
}

export function PublicUserProfileRoute() {
  const eventId = useRouteParam('eventId');
  const eventTitle = useRouteParam('eventTitle');
  const userId = useRouteParam('id') ?? '';
  return (
    <PublicUserProfileScreen
      key={userId}
      userId={userId}
      initialIdentity={{
        displayName: useRouteParam('displayName'),
        username: useRouteParam('username'),
        avatarUrl: useRouteParam('avatarUrl'),
      }}
      event={eventId && eventTitle ? { id: eventId, title: eventTitle } : undefined}
      inviterName={useRouteParam('inviterName')}
    />
  );
}

export function PublicUserProfileScreen({
  userId,
  initialIdentity = {},
  event,
  inviterName,
}: PublicUserProfileScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { profile, isSelf, isLoading, unavailableReason, errorMessage, reload } = usePublicProfile(userId);
  // Load the blocked members and the friends' statuses together with the profile. If they arrived later, they would
  // move the content below.
  const blocks = useBlockedUserIds();
  const friends = useVisibleSceneStatuses(useDiscoveryCityAnchor().cityKey, { enabled: !isSelf });
  const mayShowStatus = useQuietArrival(friends.isLoading, { refreshing: isLoading });

  const leaveToOwnProfile = useCallback(() => {
    if (isSelf) router.dismissTo('/(tabs)/profile');
  }, [isSelf, router]);
  useFocusEffect(leaveToOwnProfile);

  if (isSelf) return null;
  if (profile) {
    return (
      <LoadedProfile
        profile={profile}
        blocks={blocks}
        status={mayShowStatus ? friends.items.find((item) => item.userId === userId) : undefined}
        isLoading={isLoading}
        onReload={() => void reload()}
        event={event}
        inviterName={inviterName}
      />
    );
  }
  if (isLoading) {
    return (
      <Screen
        title={initialIdentity.displayName ?? t('tabs.profile')}
        scroll={false}
        onBack={() => goBackOrHome(router)}
      >
        <LoadingState variant="skeleton-profile" testID="public-profile-loading" />
      </Screen>
    );
  }
  if (unavailableReason === 'not_found') {
    return (
      <ResourceNotFoundState
        icon="person-outline"
        title={t('routeNotFound.profileTitle')}
        message={t('routeNotFound.publicProfileUnavailable')}
        showBackWhenPossible
        testID="public-profile-not-found"
      />
    );
  }
  if (unavailableReason === 'error' || unavailableReason === null) {
    return (
      <Screen title={initialIdentity.displayName ?? t('tabs.profile')} onBack={() => goBackOrHome(router)}>
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('errors.couldNotLoad')}
          body={errorMessage ?? undefined}
          actionLabel={t('common.tryAgain')}
          onAction={() => void reload()}
          testID="public-profile-failed"
        />
      </Screen>
    );
  }
  return <UnavailableProfile userId={userId} reason={unavailableReason} known={initialIdentity} />;
}

interface LoadedProfileProps {
  profile: PublicUserProfile;
  blocks: ReturnType<typeof useBlockedUserIds>;
  /** The member's status, if it is about the city that the viewer is looking at. */
  status?: VisibleSceneStatus;
  isLoading: boolean;
  onReload: () => void;
  event?: { id: string; title: string };
  inviterName?: string;
}

function LoadedProfile({
  profile,
  blocks,
  status,
  isLoading,
  onReload,
  event,
  inviterName,
}: LoadedProfileProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const viewer = useProfileStore((state) => state.profile);
  const { userId, displayName } = profile;
  const { blockedUserIds, isVerified } = blocks;
  const isBlocked = blockedUserIds.has(userId.toLowerCase());

  const menu = useProfileMenu({
    userId,
    name: displayName,
    onShare: () =>
      shareProfile({
        ...profile,
        cityLine: resolvePublicProfileCity(profile, t),
        fanPulseTotal: profile.fanPulse.total,
        visibility: profile.profileVisibility,
        viewerIsOwner: false,
      }),
  });

  const upcomingEvents = resolvePublicProfileUpcomingEvents(profile);
  const createdEvents = resolvePublicProfileCreatedEvents(profile);
  const viewerLabels = [
    ...(viewer?.interestClusters.map(({ label }) => label) ?? []),
    ...(viewer?.tribes.map(({ name }) => name) ?? []),
  ];

  return (
    <PhotoScreen
      hasPhoto={Boolean(profile.coverUrl)}
      onBack={() => goBackOrHome(router)}
      action={{
        icon: 'ellipsis-horizontal',
        accessibilityLabel: t('profile.menu.title', { name: displayName }),
        onPress: () => void menu.openMenu(),
        busy: menu.isOpening,
        testID: 'public-profile-menu',
      }}
      refreshing={isLoading}
      onRefresh={onReload}
      testID="public-profile"
    >
      <PublicProfileHero profile={profile} status={status}>
        <PublicProfileActions
          profile={profile}
          isBlocked={isBlocked}
          blocks={blocks}
          invite={
            event && {
              eventId: event.id,
              eventTitle: event.title,
              inviterName: inviterName ?? viewer?.fanPassport.displayName ?? '',
            }
          }
        />
      </PublicProfileHero>
      <View style={styles.sections}>
        <ProfileSectionErrorBoundary section={t('profile.public.recentMoments')}>
          <PublicProfileMomentsGrid clips={profile.pulseClips} profileUserId={userId} />
        </ProfileSectionErrorBoundary>
        <ProfileSectionErrorBoundary section={t('profile.goingSoon')}>
          <PublicProfileEventsSection upcomingEvents={upcomingEvents} hostedEvents={createdEvents} />
        </ProfileSectionErrorBoundary>
        <ProfileSectionErrorBoundary section={t('profile.public.sharedScene')}>
          <PublicProfileSharedScene {...compareScenes(viewerLabels, profile)} />
          <PublicProfileMutualsRow contacts={profile.sharedConnections} />
        </ProfileSectionErrorBoundary>
        <ProfileSectionErrorBoundary section={t('profile.publicSetup.fanPassport')}>
          <PublicProfilePassportChips sections={buildPublicProfilePassportSections(profile, t)} />
        </ProfileSectionErrorBoundary>
        <ProfileSectionErrorBoundary section={t('profile.badgesScreen.title')}>
          <PublicProfileBadgesRow badges={buildPublicProfileBadges(profile)} />
        </ProfileSectionErrorBoundary>
        <ProfileSectionErrorBoundary section={t('professionalShowcase.profilesHeading')}>
          <PublicProfessionalShowcase
            userId={userId}
            displayName={displayName}
            interactionBlocked={!isVerified || isBlocked}
          />
        </ProfileSectionErrorBoundary>
        <ProfileSectionErrorBoundary section={t('profile.recentActivity')}>
          <PublicProfileActivitySection
            items={buildPublicProfileActivityItems({ ...profile, upcomingEvents, createdEvents })}
            sceneHistory={buildPublicProfileSceneHistory(profile)}
          />
        </ProfileSectionErrorBoundary>
      </View>
    </PhotoScreen>
  );
}

const styles = StyleSheet.create({
  sections: { gap: 12, paddingTop: 20, paddingHorizontal: Spacing.screenPadding },
});
