import { currentDate } from '@/core/time/clock';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isPastOrEndedEvent, lifecycleInputFromDiscoveryEvent } from '@/domain/events/time/eventLifecycle';

export type DiscoveryPipelineStats = ReturnType<typeof createDiscoveryPipelineStats>;

export function createDiscoveryPipelineStats(feature: string, cityKey: string | null = null, rawRows = 0) {
  return {
    feature,
    cityKey,
    rawRows,
    afterCityFilter: rawRows,
    afterDateFilter: rawRows,
    afterPublicFilter: rawRows,
    afterCategoryFilter: rawRows,
    afterWorldCupFilter: rawRows,
    afterRouteValidation: rawRows,
    renderedItems: rawRows,
    fallbackUsed: false,
  };
}

export function partitionPastEvents(events: readonly DiscoveryEvent[], now = currentDate()) {
  const kept: DiscoveryEvent[] = [];
  const rejected: DiscoveryEvent[] = [];
  for (const event of events) {
    (isPastOrEndedEvent(lifecycleInputFromDiscoveryEvent(event), now) ? rejected : kept).push(event);
  }
  return { kept, rejected };
}
