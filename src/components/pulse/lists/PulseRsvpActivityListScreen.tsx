/*
 * Lists RSVP activities with a filter and a search field, and opens the event of the pressed
 * activity. The rows come from the shared Pulse feed and from a separate read for the current city
 * and filter, merged by ID and then filtered again on the device. The loading, error and refresh
 * states combine both sources, so a change to one of them has to keep the other in mind.
 */
import { useRouter } from 'expo-router';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { trimToNull } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import {
  filterRsvpActivities,
  RSVP_ACTIVITY_FILTERS,
  type RsvpActivityFilter,
} from '@/domain/pulse/activity/activityFilters';
import type { PulseRsvpActivityItem } from '@/domain/pulse/activity/activityTypes';
import { navigateToPulseEventDetail } from '@/hooks/pulse/screen/eventNavigation';
import { usePulseFeed } from '@/hooks/pulse/usePulseFeed';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchCityAttendance } from '@/services/pulse/activityReads';

import { PulseRsvpActivityCard } from '../strips/PulseRsvpActivityCard';

export function PulseRsvpActivityListScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { rsvpActivities, outsideRsvpActivities, hasSettledInitialSources, sectionErrors, ...feed } =
    usePulseFeed();
  const [filter, setFilter] = useState<RsvpActivityFilter>('all');
  const [search, setSearch] = useState('');
  // A blank backend key counts as missing, so the anchor's own key is used. The key below includes
  // the filter, as in 'austin:all', so each filter has its own value.
  const cityKey = trimToNull(feed.anchor.backendCityKey) ?? feed.anchor.cityKey;
  // The feed has only the newest activities, and maybe none that match the filter. So load the matching ones as well.
  const inCity = useScopedValue(cityKey && `${cityKey}:${filter}`, () =>
    fetchCityAttendance(cityKey, filter),
  );
  // The same activity can come from several sources. The ID is also the list key, so it must be
  // unique here.
  const activities = uniqueBy(
    [...rsvpActivities, ...outsideRsvpActivities, ...(inCity.value ?? [])],
    ({ id }) => id,
  );
  // The feed rows aren't limited to the filter yet, so the whole merged list is filtered, together
  // with the search text.
  const found = filterRsvpActivities(activities, filter, search);
  const isReading = !hasSettledInitialSources || inCity.status === 'loading';
  const hasSettled = useHasSettled(false, isReading);
  const hasFailed = Boolean(sectionErrors.activity) || inCity.hasFailed;
  const refresh = () => Promise.all([feed.refresh(), inCity.reload()]);

  const open = useCallback(
    (activity: PulseRsvpActivityItem) =>
      navigateToPulseEventDetail(router, activity.eventId, { activity, source: 'pulse_rsvp_activity' }),
    [router],
  );

  // With search text, an empty result shows the normal empty text even after a failed read. If
  // rows were found despite a failure, the list is marked as outdated instead.
  const empty =
    hasFailed && !search.trim()
      ? {
          title: t('pulse.loadError.errorTitle'),
          body: t('pulse.loadError.errorGeneric'),
          actionLabel: t('pulse.loadError.retry'),
          onAction: () => void refresh(),
        }
      : { title: t('pulse.rsvpActivity.emptyTitle'), body: t('pulse.rsvpActivity.emptyBody') };

  return (
    <FilterListScreen
      title={t('pulse.rsvpActivity.title')}
      filters={RSVP_ACTIVITY_FILTERS.map(({ id, labelKey }) => ({ id, label: t(labelKey) }))}
      selectedFilter={filter}
      onFilterChange={setFilter}
      searchQuery={search}
      onSearchQueryChange={setSearch}
      items={found}
      keyExtractor={({ id }) => id}
      renderItem={(activity) => (
        <View style={styles.row}>
          <PulseRsvpActivityCard activity={activity} onPress={open} />
        </View>
      )}
      onRefresh={refresh}
      isOutdated={hasFailed && found.length > 0}
      isLoading={!hasSettled || (isReading && found.length === 0)}
      empty={empty}
      testID="pulse-rsvp-activity-list"
    />
  );
}

const styles = StyleSheet.create({ row: { marginTop: 8 } });
