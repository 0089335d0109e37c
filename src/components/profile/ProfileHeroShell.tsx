import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CityMasthead } from '@/components/home/frame/CityMasthead';
import { joinLine } from '@/domain/events/labels/displayText';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import { localizeMemberName } from '@/domain/profile/displayNames';
import {
  displayProfilePronouns,
  instagramProfileUrl,
  normalizeWebsiteUrl,
} from '@/domain/profile/passportFields';
import { normalizeProfileUsername } from '@/domain/share/shareUrls';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

import { ProfileStatsRow, type ProfileStatItem } from './public/ProfileStatsRow';

interface ProfileHeroShellProps {
  displayName: string;
  username?: string | null;
  isVerified?: boolean;
  pronouns?: string | null;
  bio?: string | null;
  onPressBio?: () => void;
  coverUrl?: string | null;
  onPressCover?: () => void;
  sceneIdentity: string | null;
  sceneIdentityChips?: readonly string[];
  websiteUrl?: string | null;
  instagramHandle?: string | null;
  city: string | null;
  avatar: ReactNode;
  status?: ReactNode;
  stats: readonly ProfileStatItem[];
  children: ReactNode;
}

function Fact({ icon, text, onPress }: { icon: IconName; text: string; onPress?: () => void }) {
  const color = onPress ? 'v3Accent' : 'v3TextSecondary';
  const words = (
    <>
      <Icon name={icon} size={16} color={color} />
      <Text variant="supporting" color={color} style={styles.rowText}>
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

const shortenAddress = (url: string) => url.replace(/^https?:\/\/(www\.)?/i, '').replace(/\/$/, '');

export function ProfileHeroShell({
  displayName,
  username,
  isVerified,
  pronouns,
  bio,
  onPressBio,
  coverUrl,
  onPressCover,
  sceneIdentity,
  sceneIdentityChips = [],
  websiteUrl,
  instagramHandle,
  city,
  avatar,
  status,
  stats,
  children,
}: ProfileHeroShellProps) {
  const { t } = useAppTranslation();
  const edition = useEditionStyles(sheet);
  const [failedCover, setFailedCover] = useState<string | null>(null);
  const cover = coverUrl === failedCover ? null : coverUrl;
  const handle = normalizeProfileUsername(username);
  const website = normalizeWebsiteUrl(websiteUrl);
  const instagram = instagramProfileUrl(instagramHandle);
  const shownPronouns = displayProfilePronouns(pronouns);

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
          <>
            <SchemeLinearGradient
              colors={[Colors.brandMintTint12, Colors.v3Canvas]}
              style={StyleSheet.absoluteFill}
            />
            <CityMasthead />
          </>
        )}
        {onPressCover && (
          <Touchable
            accessibilityLabel={t(`profile.fanPassportEdit.${coverUrl ? 'coverChangeA11y' : 'coverAddA11y'}`)}
            onPress={onPressCover}
            style={StyleSheet.absoluteFill}
            testID="profile-cover"
          />
        )}
      </View>
      <View style={styles.identity}>
        {avatar}
        <View style={styles.words}>
          <View style={styles.name}>
            <Text role="heading" variant="screenTitle" style={styles.rowText}>
              {localizeMemberName(displayName, t)}
            </Text>
            {isVerified && (
              <Icon
                name="checkmark-circle"
                size={22}
                color="v3Accent"
                accessibilityLabel={t('following.v6Directory.verified')}
              />
            )}
          </View>
          <Text variant="supporting" color="v3TextSecondary">
            {joinLine(handle && `@${handle}`, shownPronouns)}
          </Text>
        </View>
        {status}
        {sceneIdentity ? (
          <View style={styles.words} testID="profile-scene-identity">
            <Text variant="cardTitle" color="v3Create">
              {sceneIdentity}
            </Text>
            {sceneIdentityChips.length > 0 && (
              <Text variant="supporting" color="v3TextSecondary">
                {sceneIdentityChips.join(' · ')}
              </Text>
            )}
          </View>
        ) : null}
        {onPressBio ? (
          <Touchable onPress={onPressBio} hitSlop={10}>
            <Text variant="body" color={bio ? undefined : 'v3TextSecondary'}>
              {bio || t('profile.fanPassportEdit.bioPlaceholder')}
            </Text>
          </Touchable>
        ) : bio ? (
          <Text variant="body">{bio}</Text>
        ) : null}
        <View style={styles.facts}>
          {city ? <Fact icon="location-outline" text={city} /> : null}
          {website ? (
            <Fact
              icon="link-outline"
              text={shortenAddress(website)}
              onPress={() => void openExternalUrlOrAlert(website)}
            />
          ) : null}
          {instagram ? (
            <Fact
              icon="logo-instagram"
              text={`@${instagramHandle?.replace(/^@+/, '') ?? ''}`}
              onPress={() => void openExternalUrlOrAlert(instagram)}
            />
          ) : null}
        </View>
        <ProfileStatsRow stats={stats} />
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  identity: { gap: 12, marginTop: -56, paddingHorizontal: Spacing.screenPadding },
  words: { gap: 2 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // Without a `minWidth`, browsers don't break a word that is longer than the row.
  rowText: { flexShrink: 1, minWidth: 0 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '100%' },
});

const sheet = StyleSheet.create({
  cover: { height: 168, overflow: 'hidden', backgroundColor: Colors.v3Control },
});
