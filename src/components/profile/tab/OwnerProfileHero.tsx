import { useRouter } from 'expo-router';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { listOwnClips, isPublicProfileClipPlayable } from '@/domain/profile/content/publicProfileClips';
import type { Profile } from '@/domain/profile/profile';
import { hasHomeCity } from '@/domain/profile/profileLocation';
import { buildSceneIdentityChips, resolveSceneIdentityTitle } from '@/domain/profile/taste/sceneIdentity';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useSaveOwnPhoto } from '@/hooks/profile/useSaveOwnPhoto';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { openProfilePulseClip } from '@/stores/stories/openProfileClip';

import { AvatarWithBadge } from '../AvatarWithBadge';
import { ProfileHeroShell } from '../ProfileHeroShell';

export function OwnerProfileHero({ profile }: { profile: Profile }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { changeAvatar, changeCover } = useSaveOwnPhoto(profile);
  const { fanPassport, privacy, followersCount, followingCount, followersCountStale } = profile;
  const { location, displayName } = fanPassport;
  const hosted = profile.fanPulse.breakdown.eventsCreated;
  const scene = {
    ...profile.scenePassport,
    ...profile.fanPulse.breakdown,
    interests: profile.interestClusters.map(({ label }) => label),
    tribes: profile.tribes.map(({ name }) => name),
    isUpForRandom: profile.upForRandom.enabled,
  };

  // `isPublicProfileClipPlayable` also leaves out clips that have expired.
  const story = listOwnClips(profile, profile.media).filter(isPublicProfileClipPlayable);
  const [newest] = story;

  function pressAvatar() {
    if (!newest) return changeAvatar();
    showActionMenu(displayName, undefined, [
      {
        text: t('profile.owner.watchStory'),
        onPress: () => openProfilePulseClip(router, newest, { profileUserId: profile.id, playlist: story }),
      },
      { text: t('a11y.changeProfilePhoto'), onPress: changeAvatar },
      { text: t('common.cancel'), style: 'cancel' },
    ]);
  }

  return (
    <ProfileHeroShell
      {...fanPassport}
      isVerified={profile.isVerified}
      onPressCover={changeCover}
      onPressBio={() => router.push(`${PROFILE_ROUTES.editFanPassport}?section=about`)}
      sceneIdentity={resolveSceneIdentityTitle(scene, t)}
      sceneIdentityChips={buildSceneIdentityChips(scene, t)}
      websiteUrl={privacy.showLinks ? fanPassport.websiteUrl : null}
      instagramHandle={privacy.showLinks ? fanPassport.instagramHandle : null}
      city={
        privacy.showCity && hasHomeCity(location)
          ? localizeStoredCityName(location.city, location.locationKey, t)
          : null
      }
      avatar={
        <AvatarWithBadge
          uri={fanPassport.avatarUrl}
          name={displayName}
          hasActiveStory={newest !== undefined}
          accessibilityLabel={t('a11y.changeProfilePhoto')}
          onPress={pressAvatar}
        />
      }
      stats={[
        {
          key: 'following',
          value: followingCount,
          label: t('profile.followingStatLabel', { count: followingCount }),
          onPress: () => router.navigate('/following'),
        },
        {
          key: 'followers',
          value: followersCount,
          label: t('profile.followerStatLabel', { count: followersCount }),
          onPress: () => router.navigate('/followers'),
        },
        {
          key: 'events',
          value: hosted,
          label: t('profile.owner.hosted', { count: hosted }),
          onPress: () => router.push(PROFILE_ROUTES.eventsMedia),
        },
        // If the follow counts couldn't be read, a count of 0 may be wrong, so hide it.
      ].filter(({ key, value }) => value > 0 || (key !== 'events' && !followersCountStale))}
    >
      <OvActionButton
        tone="secondary"
        icon="create-outline"
        label={t('profile.fanPassportEdit.title')}
        onPress={() => router.push(PROFILE_ROUTES.editFanPassport)}
        testID="profile-edit-button"
      />
    </ProfileHeroShell>
  );
}
