import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { Avatar } from '@design/media/Avatar';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolvePublicProfileCity } from '@/domain/profile/public/profileSections';
import { resolvePublicSceneIdentity } from '@/domain/profile/public/sharedScene';
import type { PublicUserProfile } from '@/domain/profile/publicProfile';
import type { VisibleSceneStatus } from '@/domain/scene-status/sceneStatus';

import { ProfileHeroShell } from '../ProfileHeroShell';
import { ProfileSceneStatusBadge } from './ProfileSceneStatusBadge';

const DIRECTORIES = [
  ['following', 'profile.followingStatLabel'],
  ['followers', 'profile.followerStatLabel'],
] as const;

interface PublicProfileHeroProps {
  profile: PublicUserProfile;
  status?: VisibleSceneStatus;
  children: ReactNode;
}

export function PublicProfileHero({ profile, status, children }: PublicProfileHeroProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const { userId, displayName, avatarUrl, visibility } = profile;
  const stats = DIRECTORIES.flatMap(([directory, label]) => {
    const value = profile[`${directory}Count`];
    if (value === undefined) return [];
    const open = () => router.push({ pathname: `/${directory}`, params: { userId } });
    return {
      key: directory,
      value,
      label: t(label, { count: value }),
      onPress: visibility.canViewSocialGraph ? open : undefined,
    };
  });

  return (
    <ProfileHeroShell
      {...profile}
      sceneIdentity={resolvePublicSceneIdentity(profile, t)}
      city={resolvePublicProfileCity(profile, t)}
      avatar={<Avatar uri={avatarUrl} name={displayName} size={96} style={styles.avatar} />}
      status={<ProfileSceneStatusBadge status={status} />}
      stats={stats}
    >
      {children}
    </ProfileHeroShell>
  );
}

const sheet = StyleSheet.create({ avatar: { borderWidth: 4, borderColor: Colors.v3Canvas } });
