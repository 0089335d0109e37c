import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EntityCuratedListsSection } from '@/components/curated/EntityCuratedListsSection';
import type { MajorEvent } from '@/domain/sports/majorEvents/majorEvent';
import { resolveMajorSportsAroundAnchor } from '@/domain/sports/majorEvents/surroundings';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useMajorSportsEventAround, useSportsVenuesForAround } from '@/hooks/sports/useMajorSports';

import { EventSection } from '../EventSection';
import { PlacesToWatch } from '../PlacesToWatch';

/**
 * Shows where fans meet. Fans of a tournament with players, such as in tennis, meet in its host city. For team sports,
 * the places are in the viewer's city.
 */
export function HubAround({ config }: { config: MajorEvent }) {
  const { t } = useAppTranslation();
  const anchor = useDiscoveryCityAnchor();
  const cityKey = anchor.hydrated
    ? resolveMajorSportsAroundAnchor({
        hostCityKey: config.players && config.experience?.market.cityKey,
        userCityKey: anchor.backendCityKey ?? anchor.cityKey,
        experienceShape: config.experience?.shape,
      })
    : '';
  const around = useMajorSportsEventAround(config, cityKey);
  const bars = useSportsVenuesForAround(cityKey);

  const isLoading = !anchor.hydrated || around.isLoading || bars.isLoading;
  const hasSettled = useHasSettled(!anchor.hydrated || around.isLoading, bars.isLoading);
  const hasFailed = around.loadError || bars.loadError;
  const isEmpty = around.events.length + around.lists.length + bars.venues.length === 0;
  if (!hasSettled || (isEmpty && isLoading)) return <LoadingState variant="skeleton-feed" bleeds />;

  function retry() {
    if (around.loadError) void around.refresh();
    if (bars.loadError) void bars.refresh();
  }

  return (
    <>
      {hasFailed && <InlineError message={t('majorSports.aroundFailed')} onRetry={retry} />}
      {isEmpty && !hasFailed && (
        <EmptyState
          variant="card"
          icon="location-outline"
          title={t('majorSports.aroundEmptyTitle')}
          body={t('majorSports.aroundEmptyBody')}
        />
      )}
      <EventSection
        title={t('majorSports.aroundEvents')}
        events={around.events}
        source="major-sports"
        testID="major-sports-around-events"
      />
      <EntityCuratedListsSection title={t('majorSports.aroundLists')} lists={around.lists} />
      <PlacesToWatch
        title={t('majorSports.aroundVenues')}
        places={bars.venues}
        testID="major-sports-around-venues"
      />
    </>
  );
}
