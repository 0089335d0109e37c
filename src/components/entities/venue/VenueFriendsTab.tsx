import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Avatar } from '@design/media/Avatar';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { groupBy } from '@/core/values/lists';
import type { VenueFriend, VenueFriendGoing } from '@/domain/entities/venuePulse';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import type { VenuePulse } from '@/hooks/entities/useVenuePulse';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { openPublicUserProfile } from '@/services/shell/navigation/openProfile';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

interface VenueFriendsTabProps extends Pick<VenuePulse, 'social' | 'openToPlans'> {
  timeZone: string | null;
  onShareVenue: () => void;
}

export function VenueFriendsTab({ social, openToPlans, timeZone, onShareVenue }: VenueFriendsTabProps) {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const { friendsHereNow: here, friendsGoing: going, friendsFollowingVenue: following } = social;
  const plans = openToPlans.items;
  const isEmpty = [here, going, plans, following].every(({ length }) => length === 0);
  const isLoading = social.isLoading || openToPlans.isLoading;
  const hasFailed = social.hasFailed || openToPlans.error !== undefined;

  return (
    <View style={styles.tab} testID="venue-tab-friends">
      <InlineError
        message={hasFailed ? t('venueProfile.activityFailed') : undefined}
        onRetry={() => {
          social.refresh();
          void openToPlans.refresh();
        }}
      />
      <People group="here" people={here} />
      <ComingFriends friends={going} timeZone={timeZone} />
      <People
        group="openToPlans"
        people={plans.map((friend) => ({ ...friend, detail: t(`sceneStatus.intents.${friend.intent}`) }))}
      />
      <People group="following" people={following} />
      {isEmpty && isLoading && <SkeletonBlock style={styles.waiting} />}
      {isEmpty && !isLoading && !hasFailed && (
        <EmptyState
          variant="card"
          icon="people-outline"
          title={t('venueProfile.friends.emptyTitle')}
          body={t(viewerId ? 'venueProfile.friends.emptyBody' : 'venueProfile.friends.guestBody')}
          actionLabel={t('venueProfile.friends.share')}
          onAction={onShareVenue}
        />
      )}
    </View>
  );
}

interface PeopleProps {
  group: 'here' | 'openToPlans' | 'following';
  people: readonly (VenueFriend & { detail?: string })[];
}

function People({ group, people }: PeopleProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  if (people.length === 0) return null;
  return (
    <ListGroup title={t(`venueProfile.friends.${group}`)} testID={`venue-friends-${group}`}>
      {people.map(({ detail, ...friend }) => {
        const name = friend.displayName ?? t('venueProfile.unnamedMember');
        return (
          <ListRow
            key={friend.userId}
            title={name}
            subtitle={detail}
            leading={<Avatar uri={friend.avatarUrl} name={name} size={38} />}
            onPress={() => openPublicUserProfile(router, friend)}
          />
        );
      })}
    </ListGroup>
  );
}

function ComingFriends({ friends, timeZone }: { friends: VenueFriendGoing[]; timeZone: string | null }) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const router = useRouter();
  if (friends.length === 0) return null;
  return (
    <ListGroup title={t('venueProfile.friends.going')} testID="venue-friends-going">
      {[...groupBy(friends, ({ eventId }) => eventId).values()].map((guests) => {
        const names = guests.map(({ displayName }) => displayName ?? t('venueProfile.unnamedMember'));
        return guests
          .slice(0, 1)
          .map(({ eventId, eventName, eventStartTime, avatarUrl }) => (
            <ListRow
              key={eventId}
              title={eventName ?? names.join(', ')}
              subtitle={names.join(', ')}
              note={formatEventTime(eventStartTime, { timeZone })}
              leading={<Avatar uri={avatarUrl} name={names[0]} size={38} />}
              onPress={() => pushEventDetailOnce(router, { id: eventId })}
            />
          ));
      })}
    </ListGroup>
  );
}

const styles = StyleSheet.create({ tab: { gap: 20 }, waiting: { height: 96, borderRadius: 16 } });
