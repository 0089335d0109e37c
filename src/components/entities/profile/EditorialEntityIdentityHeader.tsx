import { useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { SceneImage } from '@design/media/SceneImage';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatCount } from '@/core/format/counts';
import { unique } from '@/core/values/lists';
import { labelForEntityRole } from '@/domain/entities/entityRoles';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import { resolvePlaceDisplayImageSource } from '@/domain/imagery/sources/placeImageSource';
import { useApprovedPartnerIdentity } from '@/hooks/entities/useApprovedPartnerIdentity';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { useQuietArrival } from '@/hooks/reads/useQuietArrival';

import { FollowersYouKnow } from './FollowersYouKnow';
import { ProfileActions } from './ProfileActions';

const PHOTO_HEIGHT = 280;
const PLAIN_HEIGHT = 136;
const LONG_BIO = 160;
const ROUND_KINDS: readonly PublicEntity['entityType'][] = ['artist', 'person'];

interface EditorialEntityIdentityHeaderProps {
  entity: PublicEntity;
  /** The name in the reader's language. */
  name: string;
  kind: PublicEntity['entityType'];
  profile: EntityProfileState;
}

export function EditorialEntityIdentityHeader({
  entity,
  name,
  kind,
  profile,
}: EditorialEntityIdentityHeaderProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const isPartner = useApprovedPartnerIdentity(entity.id);
  const [failedCover, setFailedCover] = useState<string | null>(null);
  const [hasStandInFailed, setStandInFailed] = useState(false);
  const [isBioOpen, setBioOpen] = useState(false);
  const ref = useRef<View>(null);
  const mayShowFollowers = useQuietArrival(profile.isLoadingFollowersYouKnow, {
    ref,
    refreshing: profile.isLoading,
  });

  const { id, avatarUrl, bio, cityName, region } = entity;
  const { venueLocation: venue } = profile;
  const coverUrl = entity.coverUrl ?? venue?.imageUrl ?? null;
  const cover = coverUrl === failedCover ? null : coverUrl;
  // A venue's picture loads together with its place. Reserve the picture's space, so that it doesn't push the
  // page down.
  const isVenueAwaited = profile.venueStatus === 'loading';
  const standIn = useMemo(
    () =>
      kind === 'venue' && !isVenueAwaited && !hasStandInFailed
        ? resolvePlaceDisplayImageSource({ ...venue, placeId: venue?.watchPlaceId ?? id, venueName: name })
        : null,
    [hasStandInFailed, id, isVenueAwaited, kind, name, venue],
  );
  const photo = cover ? { uri: resizedImageUrl(cover, 'hero') ?? cover } : standIn;
  const hasPhoto = photo !== null || isVenueAwaited;
  const kinds = unique(
    [kind, ...profile.roles.map(({ role }) => role)].flatMap((role) => labelForEntityRole(role) ?? []),
  );
  const isRound = ROUND_KINDS.includes(kind);
  const place = unique([localizeStoredCityName(cityName ?? '', null, t), region])
    .filter(Boolean)
    .join(', ');

  return (
    <View>
      <View style={[styles.hero, { height: hasPhoto ? PHOTO_HEIGHT : PLAIN_HEIGHT }]}>
        {photo ? (
          <SceneImage
            source={photo}
            onError={() => (cover ? setFailedCover(cover) : setStandInFailed(true))}
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <SchemeLinearGradient
            colors={[Colors.brandMintTint12, Colors.v3Canvas]}
            style={StyleSheet.absoluteFill}
          />
        )}
      </View>
      <View ref={ref} collapsable={false} style={styles.identity}>
        <View style={[styles.ring, isRound && styles.round]}>
          <Avatar
            uri={avatarUrl === cover ? null : avatarUrl}
            name={name}
            size={84}
            shape={isRound ? 'circle' : 'rounded'}
          />
        </View>
        <View style={styles.badges}>
          {kinds.map((label) => (
            <Badge key={label} tone="neutral" label={label} />
          ))}
          {isPartner && <Badge icon="ribbon-outline" label={t('entityProfile.editorial.partner')} />}
          {entity.isVerified && (
            <Badge icon="checkmark-circle" tone="success" label={t('entityProfile.verified')} />
          )}
        </View>
        <View style={styles.words}>
          <Text role="heading" variant="screenTitle">
            {name}
          </Text>
          {place ? (
            <Text variant="supporting" color="v3TextSecondary">
              {place}
            </Text>
          ) : null}
          {/* Always draw this line. Otherwise, the first follow would move the button under the member's
              finger. */}
          <Text variant="supporting" color="v3TextSecondary" testID="entity-follower-count">
            {profile.followerCount > 0
              ? t('entityProfile.followers', {
                  count: profile.followerCount,
                  formattedCount: formatCount(profile.followerCount),
                })
              : ' '}
          </Text>
        </View>
        {bio ? (
          <View style={styles.words}>
            <Text variant="body" color="v3TextSecondary" numberOfLines={isBioOpen ? undefined : 4}>
              {bio}
            </Text>
            {bio.length > LONG_BIO && (
              <Touchable onPress={() => setBioOpen(!isBioOpen)} hitSlop={12} style={styles.more}>
                <Text variant="label" color="v3Accent">
                  {t(isBioOpen ? 'entityProfile.showLess' : 'entityProfile.showMore')}
                </Text>
              </Touchable>
            )}
          </View>
        ) : null}
        {mayShowFollowers && (
          <FollowersYouKnow followers={profile.followersYouKnow} testID="entity-followers-you-know" />
        )}
        <ProfileActions entity={entity} onFollowChange={profile.recountFollowers} />
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  hero: { overflow: 'hidden', backgroundColor: Colors.v3Control },
  identity: { gap: 12, marginTop: -55, paddingHorizontal: Spacing.screenPadding },
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'flex-start',
    width: 96,
    height: 96,
    borderWidth: 3,
    borderRadius: 30,
    borderColor: Colors.v3Accent,
    backgroundColor: Colors.v3Canvas,
  },
  round: { borderRadius: 48 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  words: { gap: 4 },
  more: { alignSelf: 'flex-start' },
});
