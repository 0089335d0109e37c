import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Avatar } from '@design/media/Avatar';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import type { VenuePulse } from '@/hooks/entities/useVenuePulse';
import { openPublicUserProfile } from '@/services/shell/navigation/openProfile';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

interface VenueFriendsTabProps extends Pick<VenuePulse, 'social' | 'openToPlans'> {
  onShareVenue: () => void;
}

export function VenueFriendsTab({ social, openToPlans, onShareVenue }: VenueFriendsTabProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const viewerId = useSessionOwnerId();
  const unnamed = t('venueProfile.unnamedMember');
  const groups = [
    {
      key: 'here',
      people: social.friendsHereNow.map((friend) => ({ ...friend, detail: undefined, eventId: undefined })),
    },
    {
      key: 'going',
      people: social.friendsGoing.map((friend) => ({ ...friend, detail: friend.eventName ?? undefined })),
    },
    {
      key: 'openToPlans',
      people: openToPlans.items.map((friend) => ({
        ...friend,
        detail: t(`sceneStatus.intents.${friend.intent}`),
        eventId: undefined,
      })),
    },
    {
      key: 'following',
      people: social.friendsFollowingVenue.map((friend) => ({
        ...friend,
        detail: undefined,
        eventId: undefined,
      })),
    },
  ] as const;
  const isEmpty = groups.every(({ people }) => people.length === 0);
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
      {groups.map(
        ({ key, people }) =>
          people.length > 0 && (
            <ListGroup key={key} title={t(`venueProfile.friends.${key}`)} testID={`venue-friends-${key}`}>
              {people.map(({ userId, displayName, username, avatarUrl, detail, eventId }) => (
                <ListRow
                  key={`${userId}:${eventId}`}
                  title={displayName ?? unnamed}
                  subtitle={detail}
                  leading={<Avatar uri={avatarUrl} name={displayName ?? unnamed} size={38} />}
                  onPress={() =>
                    eventId
                      ? pushEventDetailOnce(router, { id: eventId })
                      : openPublicUserProfile(router, { userId, displayName, username, avatarUrl })
                  }
                />
              ))}
            </ListGroup>
          ),
      )}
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

const styles = StyleSheet.create({ tab: { gap: 20 }, waiting: { height: 96, borderRadius: 16 } });
