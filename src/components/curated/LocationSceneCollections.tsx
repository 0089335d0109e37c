import { useRouter } from 'expo-router';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatListCount } from '@/core/format/counts';
import type { CuratedNeighborhoodScope } from '@/domain/curated/neighborhoodEvidence';
import {
  deriveLocationSceneCollections,
  type LocationSceneCollection,
  PREVIEW_SIZE,
  type SceneCollectionCategory,
} from '@/domain/curated/sceneCollections';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { useStableOrder } from '@/hooks/reads/useStableOrder';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

const HEADINGS: Record<SceneCollectionCategory, TranslationKey> = {
  music: 'curatedLists.discoveryGenre.music',
  nightlife: 'curatedLists.discoveryGenre.nightlife',
  food: 'curatedLists.discoveryGenre.food',
  art: 'curatedLists.discoveryGenre.arts',
  sports: 'curatedLists.discoveryGenre.sports',
  community: 'curatedLists.discoveryGenre.community',
  festival: 'curatedLists.eventFestivals',
  watch_party: 'curatedLists.discoveryGenre.watch_party',
  fan_zone: 'curatedLists.discoveryGenre.fan_zone',
  fitness: 'curatedLists.discoveryGenre.fitness',
  family: 'curatedLists.discoveryGenre.family',
  coffee: 'mapFilters.coffee',
  volunteering: 'mapFilters.volunteering',
  outdoor: 'mapFilters.outdoor',
  coworking: 'mapFilters.coworking',
  markets: 'mapFilters.markets',
  comedy: 'mapFilters.comedy',
  classes: 'mapFilters.classes',
  experiences: 'mapFilters.experiences',
};

const ROWS_PER_PAGE = 20;
const collectionKey = ({ id }: LocationSceneCollection) => id;

interface LocationSceneCollectionsProps {
  cityKey: string;
  cityName?: string;
  events: readonly DiscoveryEvent[];
  /** More events exist than were loaded, so each count is only a minimum. */
  hasMore?: boolean;
  onLoadMore?: () => void;
  areaKey?: string | null;
  neighborhood?: CuratedNeighborhoodScope | null;
  parentAreaName?: string;
  onBrowseParentArea?: () => void;
  loading: boolean;
  loadError?: boolean;
  onRetry?: () => void;
  onPressEvent: (event: DiscoveryEvent) => void;
  showsDirectory?: boolean;
}

export function LocationSceneCollections({
  cityKey,
  cityName,
  events,
  hasMore = false,
  onLoadMore,
  areaKey,
  neighborhood,
  parentAreaName,
  onBrowseParentArea,
  loading,
  loadError = false,
  onRetry,
  onPressEvent,
  showsDirectory = false,
}: LocationSceneCollectionsProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [expandedId, setExpandedId] = useState<string>();
  const collections = useMemo(
    () => deriveLocationSceneCollections(events, cityKey, { areaKey, neighborhood }),
    [areaKey, cityKey, events, neighborhood],
  );
  // Keep the order of the groups while more events load, although their sizes change.
  const ordered = useStableOrder(collections, collectionKey);
  const city = getSupportedCity(cityKey);
  if (loading || !city) return null;

  const place = cityName ?? city.city;
  let emptyText: TranslationKey = 'curatedLists.liveCityCollectionsEmpty';
  if (loadError) emptyText = 'curatedLists.liveCityCollectionsUnavailable';
  else if (neighborhood) emptyText = 'curatedLists.liveCityNeighborhoodUnverified';
  else if (areaKey) emptyText = 'curatedLists.liveCityAreaUnverified';

  return (
    <View style={styles.section} testID="location-scene-collections">
      <SectionHeader
        title={t('curatedLists.liveCityCollectionsTitle', { city: place })}
        subtitle={t('curatedLists.liveCityCollectionsNotice')}
      />
      {collections.length === 0 && (
        <Card>
          <Text variant="body" color="v3TextSecondary">
            {t(emptyText)}
          </Text>
          {loadError && onRetry && <GhostButton label={t('common.tryAgain')} onPress={onRetry} />}
          {neighborhood && onBrowseParentArea && (
            <GhostButton
              label={`${t('curatedLists.wholeArea', { area: parentAreaName ?? place })} ›`}
              onPress={onBrowseParentArea}
            />
          )}
        </Card>
      )}
      {ordered.map((collection) => (
        <Collection
          key={collection.id}
          collection={collection}
          hasMore={hasMore}
          onLoadMore={onLoadMore}
          isExpanded={collection.id === expandedId}
          onToggle={() => setExpandedId((id) => (id === collection.id ? undefined : collection.id))}
          onPressEvent={onPressEvent}
        />
      ))}
      {showsDirectory && (
        <GhostButton
          label={`${t('curatedLists.exploreLocations')} ›`}
          onPress={() => router.push('/curated-directory')}
        />
      )}
    </View>
  );
}

interface CollectionProps {
  collection: LocationSceneCollection;
  hasMore: boolean;
  onLoadMore?: () => void;
  isExpanded: boolean;
  onToggle: () => void;
  onPressEvent: (event: DiscoveryEvent) => void;
}

function Collection({
  collection,
  hasMore,
  onLoadMore,
  isExpanded,
  onToggle,
  onPressEvent,
}: CollectionProps) {
  const { t } = useAppTranslation();
  const { formatEventTimeParts } = useClockTexts();
  const [shownCount, setShownCount] = useState(PREVIEW_SIZE);
  const { category, totalCount, events } = collection;
  const shown = events.slice(0, shownCount);
  const canLoadMore = hasMore && onLoadMore !== undefined;

  function showMore() {
    const next = shownCount + ROWS_PER_PAGE;
    setShownCount(next);
    if (canLoadMore && next > totalCount) onLoadMore();
  }
  return (
    <Card style={styles.collection}>
      <Touchable aria-expanded={isExpanded} onPress={onToggle} style={styles.heading}>
        <View style={styles.words}>
          <Text variant="cardTitle">
            {t(category ? HEADINGS[category] : 'curatedLists.liveCityCollectionsAll')}
          </Text>
          <Text variant="metadata" color="v3TextSecondary">
            {hasMore
              ? t('curatedLists.liveCityCollectionsEventCountCut', { total: totalCount })
              : t('curatedLists.liveCityCollectionsEventCount', { count: totalCount })}
          </Text>
        </View>
        <Icon name={isExpanded ? 'chevron-up' : 'chevron-down'} color="v3TextSecondary" />
      </Touchable>
      {isExpanded &&
        shown.map((event) => {
          const when = formatEventTimeParts(event.startTime, {
            timeZone: resolveEventTimeZone(event),
          }).dayLabel;
          return (
            <ListRow
              key={event.id}
              title={event.title}
              subtitle={joinLine(when, event.venue.name)}
              onPress={() => onPressEvent(event)}
            />
          );
        })}
      {isExpanded && (totalCount > shown.length || canLoadMore) && (
        <>
          <Text variant="metadata" color="v3TextMuted">
            {t('curatedLists.liveCityCollectionsPreview', {
              shown: shown.length,
              total: formatListCount(totalCount, hasMore),
            })}
          </Text>
          <GhostButton label={t('entityProfile.showMore')} onPress={showMore} />
        </>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
  collection: { gap: 4, paddingVertical: 8 },
  heading: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, gap: 2 },
});
