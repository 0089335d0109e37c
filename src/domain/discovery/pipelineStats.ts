import { isKeyOf } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isPastOrEndedEvent, lifecycleInputFromDiscoveryEvent } from '@/domain/events/time/eventLifecycle';

/** How many items of one load of a surface were left after each stage. */
export type DiscoveryPipelineStats = ReturnType<typeof createDiscoveryPipelineStats>;

const PUBLIC_REJECT_REASONS = {
  visibility_not_public: 'not_public',
  status_not_public: 'not_public',
  review_status_blocked: 'not_approved',
  review_status_not_approved: 'not_approved',
  place_not_active: 'not_approved',
  expired_ends_at: 'past_event',
  junk_row: 'failed_card_validation',
  missing_city_key: 'missing_city_key',
  duplicate_event: 'duplicate',
  dedupe_merged_or_archived: 'duplicate',
} as const;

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

export function finalizeDiscoveryPipelineStats(
  stats: DiscoveryPipelineStats,
  renderedItems: number,
  { fallbackUsed = stats.fallbackUsed } = {},
): DiscoveryPipelineStats {
  return { ...stats, renderedItems, fallbackUsed };
}

export function mapWatchEventPublicRejectReason(reason: string | null | undefined) {
  return isKeyOf(PUBLIC_REJECT_REASONS, reason) ? PUBLIC_REJECT_REASONS[reason] : null;
}

export function partitionPastEvents(events: readonly DiscoveryEvent[], now = new Date()) {
  const kept: DiscoveryEvent[] = [];
  const rejected: DiscoveryEvent[] = [];
  for (const event of events) {
    (isPastOrEndedEvent(lifecycleInputFromDiscoveryEvent(event), now) ? rejected : kept).push(event);
  }
  return { kept, rejected };
}
