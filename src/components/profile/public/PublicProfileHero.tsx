import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Icon, type IconName } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import { resolvePublicProfileCity } from '@/domain/profile/public/profileSections';
import type { PublicUserProfile } from '@/domain/profile/publicProfile';
import { normalizeProfileUsername } from '@/domain/share/shareUrls';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

import { ProfileSceneStatusBadge } from './ProfileSceneStatusBadge';
import { ProfileStatsRow } from './ProfileStatsRow';

const DIRECTORIES = ['followers', 'following'] as const;

interface PublicProfileHeroProps {
  profile: PublicUserProfile;
  /** What the viewer can do with the member. */
  children: ReactNode;
}

function Fact({ icon, text, onPress }: { icon: IconName; text: string; onPress?: () => void }) {
  const color = onPress ? 'v3Accent' : 'v3TextSecondary';
  const words = (
    <>
      <Icon name={icon} size={16} color={color} />
      <Text variant="supporting" color={color} style={styles.factText}>
        {text}
      </Text>
    </>
  );
  return onPress ? (
    <Touchable role="link" onPress={onPress} hitSlop={12} style={styles.fact}>
      {words}
    </Touchable>
  ) : (
    <View style={styles.fact}>{words}</View>
  );
}

/** A web address as people write it. */
const shortenAddress = (url: string) => url.replace(/^https?:\/\/(www\.)?/i, '').replace(/\/$/, '');

export function PublicProfileHero({ profile, children }: PublicProfileHeroProps) {
  const { t } = useAppTranslation();
  const edition = useEditionStyles(sheet);
  const router = useRouter();
  const [failedCover, setFailedCover] = useState<string | null>(null);

  const { userId, displayName, avatarUrl, coverUrl, bio, pronouns, websiteUrl, instagramHandle } = profile;
  const cover = coverUrl === failedCover ? null : coverUrl;
  const handle = normalizeProfileUsername(profile.username);
  const city = resolvePublicProfileCity(profile, t);
  const instagram = instagramHandle?.replace(/^@/, '');
  const counts = DIRECTORIES.flatMap((directory) => {
    const value = profile[`${directory}Count`];
    if (value === undefined) return [];
    const onPress = () => router.push({ pathname: `/${directory}`, params: { userId } });
    return {
      key: directory,
      value,
      label: t(`following.v6Directory.${directory}`),
      onPress: profile.visibility.canViewSocialGraph ? onPress : undefined,
    };
  });

  return (
    <View>
      <View style={edition.cover}>
        {cover ? (
          <SceneImage
            source={{ uri: resizedImageUrl(cover, 'hero') ?? cover }}
            onError={() => setFailedCover(cover)}
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <SchemeLinearGradient
            colors={[Colors.createPurpleTint12, Colors.brandMintTint12]}
            style={StyleSheet.absoluteFill}
          />
        )}
      </View>
      <View style={styles.identity}>
        <Avatar uri={avatarUrl} name={displayName} size={96} style={edition.avatar} />
        <View style={styles.words}>
          <View style={styles.name}>
            <Text role="heading" variant="screenTitle" style={styles.nameText}>
              {displayName}
            </Text>
            {profile.isVerified && (
              <Icon
                name="checkmark-circle"
                size={22}
                color="v3Accent"
                accessibilityLabel={t('following.v6Directory.verified')}
              />
            )}
          </View>
          <Text variant="supporting" color="v3TextSecondary">
            {[handle && `@${handle}`, pronouns].filter(Boolean).join(' · ')}
          </Text>
        </View>
        <ProfileSceneStatusBadge userId={userId} />
        {bio ? <Text variant="body">{bio}</Text> : null}
        <View style={styles.facts}>
          {city ? <Fact icon="location-outline" text={city} /> : null}
          {websiteUrl ? (
            <Fact
              icon="link-outline"
              text={shortenAddress(websiteUrl)}
              onPress={() => void openExternalUrlOrAlert(websiteUrl)}
            />
          ) : null}
          {instagram ? (
            <Fact
              icon="logo-instagram"
              text={`@${instagram}`}
              onPress={() =>
                void openExternalUrlOrAlert(`https://www.instagram.com/${encodeURIComponent(instagram)}`)
              }
            />
          ) : null}
        </View>
        <ProfileStatsRow stats={counts} testID="public-profile-stats" />
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  identity: { gap: 12, marginTop: -56, paddingHorizontal: Spacing.screenPadding },
  words: { gap: 2 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  nameText: { flexShrink: 1 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '100%' },
  factText: { flexShrink: 1 },
});

const sheet = StyleSheet.create({
  cover: { height: 168, overflow: 'hidden', backgroundColor: Colors.v3Control },
  avatar: { borderWidth: 4, borderColor: Colors.v3Canvas },
});
