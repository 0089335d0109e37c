import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CuratedDirectoryArea, CuratedDirectoryChoice } from '@/domain/curated/directory';
import type { CuratedNeighborhoodScope } from '@/domain/curated/neighborhoodEvidence';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveDirectorySceneTarget } from '@/domain/geography/scope/exactCityKeys';
import { withCuratedDeadline } from '@/hooks/curated/curatedDeadline';
import { CURATED_LIST_CHANGES } from '@/hooks/curated/curatedListChanges';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { usePagedRead } from '@/hooks/reads/usePagedRead';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchEligibleCuratedListsByExactCityKeys } from '@/services/curated/curatedLists';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { CuratedListCard } from '../CuratedListCard';
import { LocationSceneCollections } from '../LocationSceneCollections';
import { CdmxVisitorGuide } from './CdmxVisitorGuide';

const EVENTS_PER_PAGE = 80;
const NO_EVENTS: DiscoveryEvent[] = [];
const UNAVAILABLE = { ok: false as const, error: 'unavailable' };

interface DirectoryAreaListsProps {
  area: CuratedDirectoryArea;
  neighborhood: CuratedDirectoryChoice | null;
  onBrowseParentArea: () => void;
  onBrowseEvents: () => void;
  discoveryAreaLabel: string;
}

export function DirectoryAreaLists({
  area,
  neighborhood,
  onBrowseParentArea,
  onBrowseEvents,
  discoveryAreaLabel,
}: DirectoryAreaListsProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const openEvent = useOpenEvent('curated-directory');
  const target = resolveDirectorySceneTarget(area.cityKeys);
  const scope: CuratedNeighborhoodScope | null = neighborhood && {
    localityId: area.id,
    neighborhoodId: neighborhood.id,
  };

  // The backend stores only a city or borough for each list, so no list can be matched to a single neighbourhood.
  const lists = useScopedRead(
    neighborhood ? null : `lists:${area.id}`,
    () => withCuratedDeadline(fetchEligibleCuratedListsByExactCityKeys(area.cityKeys)),
    { reloadOn: CURATED_LIST_CHANGES },
  );
  const readEvents = async (after: number | null) => {
    const offset = after ?? 0;
    const result = await fetchPublicWatchEventsForDiscovery({
      surface: 'events',
      cityKey: target?.fetchCityKey,
      timeMode: 'all',
      limit: EVENTS_PER_PAGE,
      offset,
      exactCityKeys: target?.areaScopeKey ? undefined : area.cityKeys,
    });
    const hasFailed =
      result.events.length === 0 && isDiscoveryFetchError(result.sourceStatus, result.debugReason);
    if (hasFailed) return UNAVAILABLE;
    const isFull = (result.sync?.rawDbRows ?? 0) >= EVENTS_PER_PAGE;
    return {
      ok: true as const,
      data: { rows: result.events, next: isFull ? offset + EVENTS_PER_PAGE : null },
    };
  };
  const events = usePagedRead(target && `events:${area.id}`, readEvents, ({ id }) => id);
  const listedEvents = useListedEvents(events.rows ?? NO_EVENTS);
  const label = neighborhood?.label ?? area.label;
  /** One outage usually stops both reads, so each retry button repeats every read that failed. */
  function retry() {
    if (lists.error) void lists.reload();
    if (events.error) void events.reload();
  }

  return (
    <View style={styles.area} testID="curated-directory-area">
      <SectionHeader title={`${label} · ${t('curatedLists.sectionTitle')}`} />
      {lists.status === 'loading' && (
        <LoadingState variant="spinner" label={t('curatedLists.directoryLoading')} />
      )}
      {lists.error && <InlineError message={t('curatedLists.loadError')} onRetry={retry} />}
      {lists.data?.map((list, index) => (
        <CuratedListCard
          key={list.id}
          list={list}
          isFeatured={index === 0}
          onPress={(id) => pushHrefOnce(router, { pathname: '/curated-list/[id]', params: { id } })}
        />
      ))}
      {(neighborhood || lists.data?.length === 0) && (
        <EmptyArea
          area={neighborhood && area.label}
          discoveryAreaLabel={discoveryAreaLabel}
          onBrowseParentArea={onBrowseParentArea}
          onBrowseEvents={onBrowseEvents}
        />
      )}
      {target?.fetchCityKey === 'mexico-city' && <CdmxVisitorGuide neighborhoodId={neighborhood?.id} />}
      {target && (
        <LocationSceneCollections
          key={`${area.id}:${neighborhood?.id}`}
          cityKey={target.fetchCityKey}
          cityName={label}
          events={listedEvents}
          hasMore={events.paging.hasMore}
          onLoadMore={events.paging.loadMore}
          areaKey={target.areaScopeKey}
          neighborhood={scope}
          parentAreaName={area.label}
          onBrowseParentArea={onBrowseParentArea}
          loading={events.status === 'loading'}
          loadError={events.error !== undefined}
          onRetry={retry}
          onPressEvent={openEvent}
        />
      )}
    </View>
  );
}

interface EmptyAreaProps {
  /** The name of the area around the chosen neighbourhood. Null if the whole area is chosen. */
  area: string | null;
  discoveryAreaLabel: string;
  onBrowseParentArea: () => void;
  onBrowseEvents: () => void;
}

function EmptyArea({ area, discoveryAreaLabel, onBrowseParentArea, onBrowseEvents }: EmptyAreaProps) {
  const { t } = useAppTranslation();
  return (
    <Card testID="curated-directory-empty">
      <Text variant="cardTitle">
        {t(area ? 'curatedLists.neighborhoodNoVerifiedTitle' : 'curatedLists.directoryNoPicksTitle')}
      </Text>
      <Text variant="body" color="v3TextSecondary">
        {area
          ? t('curatedLists.neighborhoodNoVerifiedItemsArea', { area })
          : t('curatedLists.directoryEmpty')}
      </Text>
      <Text variant="supporting" color="v3TextMuted" testID="curated-directory-scope-note">
        {t('curatedLists.directoryScopeNote')}
      </Text>
      <Text variant="supporting" color="v3TextMuted" testID="curated-directory-events-anchor">
        {t('curatedLists.directoryEventsAnchorHint', { area: discoveryAreaLabel })}
      </Text>
      {area && (
        <OvActionButton
          tone="secondary"
          label={t('curatedLists.directoryBrowseArea', { area })}
          onPress={onBrowseParentArea}
          testID="curated-directory-browse-borough"
        />
      )}
      <OvActionButton
        tone="secondary"
        label={t('curatedLists.directoryBrowseEvents')}
        onPress={onBrowseEvents}
        testID="curated-directory-open-home-events"
      />
    </Card>
  );
}

const styles = StyleSheet.create({ area: { gap: 12 } });
