import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import type { ListPaging } from '@/components/lists/NextPage';
import { currentDate } from '@/core/time/clock';
import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';
import { groupUpcomingEventsByTiming, type UpcomingTimingGroup } from '@/domain/entities/venuePulse';
import { isTonight } from '@/domain/events/time/tonight';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { EntityEventList, MoreEvents } from '../profile/EntityEventList';

interface VenueUpcomingTabProps {
  events: readonly EntityEventPreview[];
  venueName: string;
  timeZone: string | null;
  isLoading: boolean;
  paging: ListPaging;
}

export function VenueUpcomingTab({ events, venueName, timeZone, isLoading, paging }: VenueUpcomingTabProps) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();
  const groups = byClock(() => groupUpcomingEventsByTiming(events, timeZone));
  const titleOf = (group: UpcomingTimingGroup, listed: readonly EntityEventPreview[]) =>
    group === 'tonight' && !byClock(() => listed.every((event) => isTonight(event, currentDate(), timeZone)))
      ? t('time.today')
      : t(`venueProfile.upcoming.${group}`);
  if (events.length === 0) {
    return isLoading ? (
      <SkeletonBlock style={styles.waiting} />
    ) : (
      <EmptyState variant="card" icon="calendar-outline" title={t('venueProfile.upcoming.empty')} />
    );
  }
  return (
    <View style={styles.tab} testID="venue-tab-upcoming">
      {groups.map(({ group, events: listed }) => {
        const list = (
          <EntityEventList
            key={group}
            events={listed}
            entityName={venueName}
            testID={`venue-upcoming-${group}`}
          />
        );
        return groups.length === 1 ? (
          list
        ) : (
          <PageSection key={group} title={titleOf(group, listed)}>
            {list}
          </PageSection>
        );
      })}
      <MoreEvents {...paging} />
    </View>
  );
}

const styles = StyleSheet.create({ tab: { gap: 24 }, waiting: { height: 96, borderRadius: 16 } });
