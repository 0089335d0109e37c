import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatCount } from '@/core/format/counts';
import type { PlaceFriend, PlaceSocialSummary } from '@/domain/map/sheets/placeActivity';

import { MapSheetDetailSection } from './MapSheetDetailSection';

type FriendsLineProps = {
  friends: readonly PlaceFriend[];
  verb: 'friendsGoing' | 'friendsFollow';
  compact?: boolean;
  testID: string;
};

function FriendsLine({ friends, verb, compact, testID }: FriendsLineProps) {
  const { t } = useAppTranslation();
  if (friends.length === 0) return null;

  const [first, ...others] = friends.map(({ displayName }) => displayName);
  const names =
    compact && others.length > 0
      ? t('map.place.andMore', { name: first, count: others.length })
      : [first, ...others].join(', ');
  return (
    <Text variant={compact ? 'supporting' : 'body'} color="v3TextSecondary" testID={testID}>
      <Text color="v3Accent">{names} </Text>
      {t(`map.place.${verb}`, { count: friends.length })}
    </Text>
  );
}

/** One line for a peeking sheet. */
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
  /** The lines of the sheet's pulse section, which are not repeated here. */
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
