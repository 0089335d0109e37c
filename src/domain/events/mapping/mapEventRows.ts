import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import { selectEventImageFromBackendRow } from '@/domain/imagery/rowImage';
import {
  isUserCreatedWatchEventRow,
  sanitizeEventForReviewDisplay,
} from '@/domain/sports/reviewSafe/eventDisplay';
import { isAppStoreReviewSafeContent } from '@/domain/sports/reviewSafe/gates';
import { sanitizeEventDescriptionForDisplay } from '@/domain/sports/reviewSafe/wording';

import type { SafetyOptions } from '../access/publicDiscoveryFilter';
import { normalizeBackendEventCategory } from '../categories/eventCategories';
import type { DiscoveryEvent, EventSourcePayload, EventVenue } from '../discoveryEvent';
import { collectEventTagsFromBackendRow } from '../labels/displayTags';
import { decodeCharacterReferences } from '../labels/displayText';
import { formatEventDisplayTitle } from '../labels/eventTitles';
import { saysFreeEntry } from '../labels/freeEntry';
import { parseOptionalBoolean, parseOptionalString, parseStringArray, pickString } from '../rowValues';
import { isTicketmasterListing } from '../sources/ingestionSources';
import { stripTicketTierSuffix } from '../tickets/ticketTiers';
import { isAllDayEvent } from '../time/allDayEvent';
import { lifecycleInputFromDiscoveryEvent, resolveEventLifecycle } from '../time/eventLifecycle';
import { firstWatchPlace, type WatchEventRow } from '../watchEventRow';
import { mapAreaFields, mapEventVenue } from './placeFields';
import {
  checkPublicRow,
  peekDiscoveryMappingRejectReason,
  readFestivalFields,
  type DiscoveryMappingRejectReason,
  type RowEssentials,
} from './rowChecks';
import { extractEventSceneTeamBridge } from './sceneTeamBridge';
import { mapCountFields, mapRankingFields, mapTrustFields } from './signalFields';
import { buildEventSourcePayload } from './sourcePayload';

export interface EventMappingStats {
  events: DiscoveryEvent[];
  rejections: Partial<Record<DiscoveryMappingRejectReason, number>>;
  mapped: number;
  rejected: number;
}

const NEW_BADGE_MAX_AGE_MS = 2 * DAY_MS;

function mapCopy(row: WatchEventRow, rawTitle: string, venue: EventVenue, payload: EventSourcePayload) {
  const isSellerListing = isTicketmasterListing(
    parseOptionalString(row.source_name),
    parseOptionalString(row.source_url),
  );
  const listedTitle = isSellerListing ? stripTicketTierSuffix(rawTitle) : rawTitle;
  const title =
    formatEventDisplayTitle(listedTitle, { venueName: venue.name, city: venue.location.city }) || rawTitle;
  const rawDescription = pickString(row.description, payload.description);
  return { title, description: rawDescription && decodeCharacterReferences(rawDescription) };
}

function toReviewSafeEvent(event: DiscoveryEvent, row: WatchEventRow): DiscoveryEvent {
  const { description } = event;
  return {
    ...sanitizeEventForReviewDisplay(event, { isUserCreated: isUserCreatedWatchEventRow(row) }),
    description: description && sanitizeEventDescriptionForDisplay(description),
  };
}

function mapTagFields(row: WatchEventRow, payload: EventSourcePayload) {
  const read = (column: keyof WatchEventRow) => {
    const tags = parseStringArray(row[column] ?? payload[column]);
    return tags.length > 0 ? tags : undefined;
  };
  return {
    // Keep internal tags, since some rules read them. Screens leave them out.
    tags: unique([
      ...collectEventTagsFromBackendRow(row),
      ...(saysFreeEntry(parseOptionalString(payload.eventCost)) ? ['free'] : []),
    ]),
    vibeTags: read('vibe_tags'),
    featureTags: read('feature_tags'),
    audienceTags: read('audience_tags'),
    sceneTags: read('scene_tags'),
    searchTags: read('search_tags'),
    languageTags: read('language_tags'),
  };
}

function mapSourceFields(row: WatchEventRow, payload: EventSourcePayload) {
  return {
    source: 'backend',
    sourceType: parseOptionalString(row.source),
    sourceName: parseOptionalString(row.source_name),
    sourceUrl: parseOptionalString(row.source_url),
    ticketUrl: parseOptionalString(row.ticket_url),
    ticketRequired: parseOptionalBoolean(row.ticket_required),
    priceText: pickString(row.ticket_price_text, payload.eventCost),
    organizerId: parseOptionalString(row.organizer_id),
    organizerName: parseOptionalString(row.organizer_name),
  };
}

/** Only events created by members get the "new" badge. Otherwise, an import would give it to a whole feed at once. */
function resolveCardBadge(row: WatchEventRow, nowMs: number): DiscoveryEvent['badge'] {
  if (row.curator_pick === true) return 'featured';
  const ageMs = nowMs - (parseInstant(row.created_at) ?? -Infinity);
  return row.created_by && ageMs <= NEW_BADGE_MAX_AGE_MS ? 'new' : undefined;
}

function buildEvent(
  row: WatchEventRow,
  { id, rawTitle, startTime, position }: RowEssentials,
  nowMs: number,
): DiscoveryEvent {
  const sourcePayload = buildEventSourcePayload(row);
  const counts = mapCountFields(row);
  const trust = mapTrustFields(row, counts);
  const venue = mapEventVenue(row, { eventId: id, position, verified: trust.verifiedVenue });
  const image = selectEventImageFromBackendRow(row, firstWatchPlace(row));
  const { sceneIds, teamIds, teamCodes } = extractEventSceneTeamBridge(row);
  const schedule = { startTime, endTime: parseOptionalString(row.ends_at), ...readFestivalFields(row) };
  const lifecycleInput = lifecycleInputFromDiscoveryEvent({ sourcePayload, ...schedule });

  return {
    id,
    backendEventId: id,
    category: normalizeBackendEventCategory(row.event_category),
    status: resolveEventLifecycle(lifecycleInput, new Date(nowMs)) === 'live' ? 'live_now' : undefined,
    isAllDay: isAllDayEvent({ sourcePayload }),
    updatedAt: parseOptionalString(row.updated_at),
    badge: resolveCardBadge(row, nowMs),
    image: image.url ?? '',
    imageIsFallback: image.isFallback,
    venue,
    sceneIds,
    teamIds,
    teamCodes,
    sourcePayload,
    ...schedule,
    ...counts,
    ...trust,
    ...mapCopy(row, rawTitle, venue, sourcePayload),
    ...mapTagFields(row, sourcePayload),
    ...mapSourceFields(row, sourcePayload),
    ...mapAreaFields(row),
    ...mapRankingFields(row, sourcePayload),
  };
}

export function mapPublicWatchEventRowToEvent(
  row: WatchEventRow,
  options: SafetyOptions = {},
): DiscoveryEvent | null {
  const checked = checkPublicRow(row, options);
  if (typeof checked === 'string') return null;

  const event = buildEvent(row, checked, options.nowMs ?? currentTime());
  return isAppStoreReviewSafeContent() ? toReviewSafeEvent(event, row) : event;
}

export function mapPublicWatchEventRowsToEventsWithStats(
  rows: readonly WatchEventRow[],
  options: SafetyOptions = {},
): EventMappingStats {
  const events: DiscoveryEvent[] = [];
  const rejections: EventMappingStats['rejections'] = {};
  for (const row of rows) {
    const event = mapPublicWatchEventRowToEvent(row, options);
    if (event) {
      events.push(event);
    } else {
      const reason = peekDiscoveryMappingRejectReason(row, options.nowMs);
      rejections[reason] = (rejections[reason] ?? 0) + 1;
    }
  }
  return { events, rejections, mapped: events.length, rejected: rows.length - events.length };
}

export function mapPublicWatchEventRowsToEvents(
  rows: readonly WatchEventRow[],
  options?: SafetyOptions,
): DiscoveryEvent[] {
  return mapPublicWatchEventRowsToEventsWithStats(rows, options).events;
}
