/*
 * Recognizes watch parties, official fan zones and other fan events from whichever field reveals
 * them. The event checks share `readEventCategory`, which prefers the stored category, and also
 * look at types in the source payload. Snapshots of fan zones have their own check, based on ID,
 * policy level and dates.
 */
import { slugify } from '@/core/text/slug';
import { trimToLowerCase } from '@/core/text/trim';

import type { DiscoveryEvent } from '../discoveryEvent';
import type { CategorizedEvent } from './eventCategories';

/**
 * The closing `\b` rejects "Official fan zones", and the anchor rejects "Unofficial fan zone".
 */
const OFFICIAL_FAN_ZONE_TITLE = /^\s*official fan zone\b/i;
const FAN_ZONE_CATEGORIES = new Set(['fan_zone', 'official_fan_zone']);
const FAN_EVENT_CATEGORIES = new Set(['fan_event', 'fan_hub', 'fan_village', 'fan_meetup']);
const OFFICIAL_ORIGINS = new Set(['official', 'partner']);
const RETIRED_SNAPSHOT_ID = /cancelled|stale/i;
const UNSCHEDULED_DATES = /n\/a|do not schedule/i;

/**
 * Only trims and lowers the value. Unlike `toCategoryKey`, it keeps spaces and hyphens.
 */
export function readEventCategory(event: CategorizedEvent): string {
  return trimToLowerCase(event.sourcePayload?.event_category) || trimToLowerCase(event.category);
}

function hasSceneType({ sourcePayload }: CategorizedEvent, type: string): boolean {
  return (
    trimToLowerCase(sourcePayload?.spot_type) === type || trimToLowerCase(sourcePayload?.scene_type) === type
  );
}

/**
 * The shown category is tested separately because a stored one hides it: an event stored as
 * `soccer` but shown as `watch_party` still counts.
 */
export function isWatchPartyEvent(event: CategorizedEvent): boolean {
  return (
    readEventCategory(event) === 'watch_party' ||
    event.category === 'watch_party' ||
    hasSceneType(event, 'watch_party')
  );
}

export function isOfficialFanZoneEvent(
  event: CategorizedEvent & Partial<Pick<DiscoveryEvent, 'title' | 'trustBadge'>>,
): boolean {
  return (
    FAN_ZONE_CATEGORIES.has(readEventCategory(event)) ||
    OFFICIAL_FAN_ZONE_TITLE.test(event.title ?? '') ||
    hasSceneType(event, 'official_fan_zone') ||
    event.trustBadge === 'official_fan_zone' ||
    OFFICIAL_ORIGINS.has(trimToLowerCase(event.sourcePayload?.verification_status)) ||
    OFFICIAL_ORIGINS.has(trimToLowerCase(event.sourcePayload?.source_type))
  );
}

export function isFanEventCategory(event: CategorizedEvent): boolean {
  return FAN_EVENT_CATEGORIES.has(readEventCategory(event));
}

export function isActiveOfficialFanZoneSnapshot(snapshot: {
  id: string;
  sourcePolicyLevel: number;
  officialEventDates?: string | null;
}): boolean {
  // Missing dates don't disqualify a snapshot; only texts such as "N/A" do.
  return (
    snapshot.sourcePolicyLevel > 0 &&
    !RETIRED_SNAPSHOT_ID.test(snapshot.id) &&
    !UNSCHEDULED_DATES.test(snapshot.officialEventDates ?? '')
  );
}

export function officialFanZoneVenueKey(venueName: string): string {
  return slugify(venueName, ' ');
}
