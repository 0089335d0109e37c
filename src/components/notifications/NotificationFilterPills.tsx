import { OvChip } from '@design/buttons/OvChip';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveNotificationFilterLabel } from '@/domain/notifications/displayText';
import {
  type NotificationFilterCounts,
  PRIMARY_NOTIFICATION_FILTERS,
  type PrimaryNotificationFilter,
} from '@/domain/notifications/notificationFilters';
import { useStableOrder } from '@/hooks/reads/useStableOrder';

interface NotificationFilterPillsProps {
  active: PrimaryNotificationFilter;
  onChange: (filter: PrimaryNotificationFilter) => void;
  /** The number of unread personal notifications for each filter. */
  counts: NotificationFilterCounts;
  showFollowing?: boolean;
}

export function NotificationFilterPills({
  active,
  onChange,
  counts,
  showFollowing,
}: NotificationFilterPillsProps) {
  const { t } = useAppTranslation();
  // The member's follows may load late. The "following" chip is then added at the end, so that the others don't move.
  const filters = useStableOrder(
    PRIMARY_NOTIFICATION_FILTERS.filter((filter) => filter !== 'following' || showFollowing),
    String,
  );
  const withCount = (label: string, count: number) => (count > 0 ? `${label} · ${count}` : label);

  return (
    <ChoiceRail
      choices={filters.map((value) => {
        const label = resolveNotificationFilterLabel(value, t);
        const count = counts[value];
        return {
          value,
          label,
          count,
          accessibilityLabel: count > 0 ? `${label}, ${count}` : label,
          testID: `notifications-filter-${value}`,
        };
      })}
      renderChip={({ label, count = 0, ...chip }) => (
        <OvChip
          {...chip}
          compact
          label={withCount(label, count)}
          widestLabel={withCount(label, Math.max(count, 88))}
        />
      )}
      value={active}
      onChange={onChange}
      label={t('notifications.title')}
    />
  );
}
