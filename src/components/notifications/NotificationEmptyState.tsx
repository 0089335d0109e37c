import { EmptyState } from '@design/states/EmptyState';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { NotificationFilter } from '@/domain/notifications/notificationKinds';

interface NotificationEmptyStateProps {
  activeFilter?: NotificationFilter;
  followedUserCount?: number;
  interactedEventCount?: number;
  followingActivityQueryFailed?: boolean;
}

type Copy = [title: TranslationKey, body: TranslationKey];

function copyOf({ activeFilter, ...counts }: NotificationEmptyStateProps): Copy {
  switch (activeFilter) {
    case 'events':
      return counts.interactedEventCount
        ? ['notifications.empty.noRecentEventsTitle', 'notifications.empty.eventsActiveBody']
        : ['notifications.empty.joinEventsTitle', 'notifications.empty.eventsInactiveBody'];
    case 'following':
      return counts.followedUserCount
        ? ['notifications.empty.noFollowingActivityTitle', 'notifications.empty.followingActiveBody']
        : ['notifications.empty.followPeopleTitle', 'notifications.empty.followingInactiveBody'];
    case 'invites':
      return ['notifications.empty.noInvitesTitle', 'notifications.empty.invitesBody'];
    default:
      return ['notifications.empty.noneTitle', 'notifications.empty.defaultBody'];
  }
}

export function NotificationEmptyState(props: NotificationEmptyStateProps) {
  const { t } = useAppTranslation();
  const hasFailed =
    props.activeFilter === 'following' &&
    Boolean(props.followedUserCount) &&
    props.followingActivityQueryFailed;
  const [title, body]: Copy = hasFailed ? ['errors.couldNotLoad', 'errors.somethingWrong'] : copyOf(props);

  return (
    <EmptyState
      variant="v6"
      eyebrow={hasFailed ? t('states.couldNotLoad') : undefined}
      title={t(title)}
      body={t(body)}
      testID="notification-empty-state"
    />
  );
}
