import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatCount } from '@/core/format/counts';
import type { PlaceFriend, PlaceSocialSummary } from '@/domain/map/sheets/placeActivity';
import { useOpenMember } from '@/hooks/shell/useOpenMember';

import { MapSheetDetailSection } from './MapSheetDetailSection';

type FriendsLineProps = {
  friends: readonly PlaceFriend[];
  verb: 'friendsGoing' | 'friendsFollow';
  compact?: boolean;
  testID: string;
};

function FriendsLine({ friends, verb, compact, testID }: FriendsLineProps) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  if (friends.length === 0) return null;

  const variant = compact ? 'supporting' : 'body';
  const count = friends.length;
  return (
    <View style={styles.line} testID={testID}>
      {(compact ? friends.slice(0, 1) : friends).map((friend, index) => {
        const { userId, displayName: name } = friend;
        const shown = compact && count > 1 ? t('map.place.andMore', { name, count: count - 1 }) : name;
        return (
          <Touchable
            key={userId}
            role="link"
            accessibilityLabel={t('a11y.openProfileNamed', { name })}
            hitSlop={6}
            onPress={() => openMember(friend)}
          >
            <Text variant={variant} color="v3Accent">
              {!compact && index < count - 1 ? `${shown},` : shown}
            </Text>
          </Touchable>
        );
      })}
      <Text variant={variant} color="v3TextSecondary">
        {t(`map.place.${verb}`, { count })}
      </Text>
    </View>
  );
}

export function MapPlaceFriendsPeek({ social }: { social: PlaceSocialSummary | null }) {
  if (!social) return null;
  return social.friendsGoing.length > 0 ? (
    <FriendsLine
      compact
      friends={social.friendsGoing}
      verb="friendsGoing"
      testID="map-place-friends-going-peek"
    />
  ) : (
    <FriendsLine
      compact
      friends={social.friendsFollowingPlace}
      verb="friendsFollow"
      testID="map-place-friends-following-peek"
    />
  );
}

type MapPlaceSocialSectionProps = {
  social: PlaceSocialSummary | null;
  /** The lines that the sheet's pulse section already shows. They are not repeated here. */
  pulseLines: readonly string[];
};

export function MapPlaceSocialSection({ social, pulseLines }: MapPlaceSocialSectionProps) {
  const { t } = useAppTranslation();
  if (!social) return null;

  const { friendsGoing, friendsFollowingPlace, totalGoingCount: count } = social;
  const activity = social.recentPublicActivity.filter((line) => !pulseLines.includes(line));
  if (count + friendsFollowingPlace.length + activity.length === 0) return null;

  return (
    <MapSheetDetailSection title={t('map.place.socialTitle')}>
      <FriendsLine friends={friendsGoing} verb="friendsGoing" testID="map-place-friends-going" />
      <FriendsLine
        friends={friendsFollowingPlace}
        verb="friendsFollow"
        testID="map-place-friends-following"
      />
      {friendsGoing.length === 0 && count > 0 && (
        <Text variant="body" color="v3TextSecondary">
          {t('map.place.interestedPeople', { count, formattedCount: formatCount(count) })}
        </Text>
      )}
      {activity.map((line) => (
        <Text key={line} variant="body" color="v3TextSecondary" testID="map-place-recent-activity">
          {line}
        </Text>
      ))}
    </MapSheetDetailSection>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
});
