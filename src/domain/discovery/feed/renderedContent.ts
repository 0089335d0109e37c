/*
 * Classifies the events of a feed and counts them by kind. Official fan zones are part of World
 * Cup content, which also takes in flagged events and those that the tournament rules recognise.
 * Fields of the source payload are trimmed and put in lower case before they are compared with
 * known values; the World Cup flags must be exactly true.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { isOneOf } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isWorldCupRelevantEvent } from '@/domain/worldCup/tournament/relevance';

type Events = readonly DiscoveryEvent[];

export type WorldCupDiscoveryCounts = ReturnType<typeof countWorldCupDiscoveryContent>;

/**
 * The official word must come first: 'Official City Fan Zone' matches, but 'Fan Zone, official'
 * doesn't.
 */
const OFFICIAL_SOURCE_NAME = /\b(?:official|fifa)\b.*\b(?:world\s*cup|fan\s*zone)\b/i;
const WORLD_CUP_FLAGS = ['is_world_cup_event', 'isWorldCupEvent', 'world_cup_context'];

/**
 * The payload's category takes precedence. The event's own category is consulted only if the
 * payload has none or a blank one.
 */
function hasCategory(event: DiscoveryEvent, ...categories: string[]): boolean {
  return categories.includes(
    trimToLowerCase(event.sourcePayload?.event_category) || trimToLowerCase(event.category),
  );
}

function isOfficialCityEvent({ sourcePayload: payload }: DiscoveryEvent): boolean {
  return (
    trimToLowerCase(payload?.request_type) === 'event_ingestion' &&
    trimToLowerCase(payload?.source) === 'official_city_source'
  );
}

/**
 * One sign is enough, whether it is the category, verification, badge, source name or title. A
 * 'fan_event' therefore counts as fan zone content even without a badge.
 */
export function isOfficialFanZoneContent(event: DiscoveryEvent): boolean {
  return (
    hasCategory(event, 'official_fan_zone', 'fan_zone', 'fan_event', 'fan_hub') ||
    isOneOf(trimToLowerCase(event.sourcePayload?.verification_status), ['official', 'partner']) ||
    isOneOf(event.trustBadge, ['official_fan_zone', 'partner_spot']) ||
    OFFICIAL_SOURCE_NAME.test(event.sourceName ?? '') ||
    /^\s*official fan zone\b/i.test(event.title)
  );
}

export function isWorldCupRenderedContent(event: DiscoveryEvent): boolean {
  return (
    isOfficialFanZoneContent(event) ||
    WORLD_CUP_FLAGS.some((flag) => event.sourcePayload?.[flag] === true) ||
    isWorldCupRelevantEvent(event)
  );
}

export function isFeaturedRenderedContent(event: DiscoveryEvent): boolean {
  return event.isFeatured === true;
}

/**
 * The groups overlap, so their counts can add up to more than the number of events.
 */
export function countRenderedEventContent(events: Events) {
  return {
    officialCityEventCount: events.filter(isOfficialCityEvent).length,
    officialFanZoneCount: events.filter(isOfficialFanZoneContent).length,
    worldCupCount: events.filter(isWorldCupRenderedContent).length,
    featuredCount: events.filter(isFeaturedRenderedContent).length,
  };
}

/**
 * The other counts are taken from the World Cup events, so none can exceed exactWorldCupCount. An
 * event of category 'fan_event' adds 1 to exactWorldCupCount, fanZoneCount and fanEventCount
 * alike. A live scene needs the live status or a hereNowCount other than 0.
 */
export function countWorldCupDiscoveryContent(events: Events) {
  const content = events.filter(isWorldCupRenderedContent);
  return {
    exactWorldCupCount: content.length,
    fanZoneCount: content.filter(isOfficialFanZoneContent).length,
    fanEventCount: content.filter((event) => hasCategory(event, 'fan_event', 'fan_hub', 'fan_village'))
      .length,
    watchPartyCount: content.filter((event) => hasCategory(event, 'watch_party')).length,
    liveSceneCount: content.filter((event) => event.status === 'live_now' || event.hereNowCount).length,
  };
}

/**
 * This checks every field of the counts, so a count added to the function above is included
 * without a change here.
 */
export function hasWorldCupDiscoveryContent(counts: WorldCupDiscoveryCounts): boolean {
  return Object.values(counts).some((count) => count > 0);
}
