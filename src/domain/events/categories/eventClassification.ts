/*
 * Separates real events and festivals from listings that are only parts of a festival, such as
 * passes, single days and sessions. `classifyDiscoveryEvent` decides this from the recorded kind,
 * then the festival's identity, then the title. The feed filter uses the result to leave parts
 * out, and public activity uses it to replace the title of a pass or day with that of its
 * festival. The title patterns have no case flag, so titles must be lowered before they are
 * tested.
 */
import {
  BAJA_BEACH_FEST_2026_PARENT_ID,
  BAJA_BEACH_FEST_2026_SOURCE_EVENT_ID,
  FEATURED_FESTIVAL,
} from '@config/featuredFestival';

import { trimToLowerCase } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';

import type { DiscoveryEvent } from '../discoveryEvent';
import { parseOptionalString } from '../rowValues';
import { isDiscoveryFestivalHub } from '../time/eventTimeStatus';

/**
 * Only these recorded kinds are taken at their word. A recorded `event` or `festival` still goes
 * through the other checks.
 */
const PART_KINDS = ['festival_day_fragment', 'festival_session', 'ticket_offer'] as const;

export type DiscoveryEventKind = 'event' | 'festival' | (typeof PART_KINDS)[number];

export interface ClassifiableEvent {
  id?: string | null;
  title?: string | null;
  isFestivalHub?: boolean | null;
  discoveryEntityKind?: string | null;
  parentFestivalEventId?: string | null;
  sourceEventId?: string | null;
}

const FESTIVAL_NAMES = FEATURED_FESTIVAL.names.map(trimToLowerCase);

/** Products that ticket sellers list as events. The patterns are strict, since a wrong match hides a real event. */
const TICKET_OFFER_TITLES = [
  /^(abono|individual)\s+(general|vip)\b/,
  /^(parking|estacionamiento)\s*($|[-–:|]|(pass|only|for)\b)/,
  /\b(parking pass(es)?|vip upgrade|fast lane access|lounge access pass)\b|\bnot an? (event|concert) ticket\b/,
];
/**
 * Much looser than the patterns above, so it is tested only on titles already tied to a festival.
 * A lone "Shuttle" elsewhere stays an event.
 */
const FESTIVAL_PRODUCT =
  /\b(abono|boletos?|tickets?|pass(es)?|parking|estacionamiento|shuttle|lockers?|upgrade)\b/;
const FESTIVAL_DAY =
  /\b((day|d[ií]a) \d|(mon|tues|wednes|thurs|fri|satur|sun)day|lunes|martes|mi[eé]rcoles|jueves|viernes|s[aá]bado|domingo)\b/;

function isFeaturedFestivalHub(event: ClassifiableEvent): boolean {
  return (
    event.id === BAJA_BEACH_FEST_2026_PARENT_ID ||
    event.sourceEventId === BAJA_BEACH_FEST_2026_SOURCE_EVENT_ID
  );
}

function namesFeaturedFestival(event: ClassifiableEvent): boolean {
  return containsAny(trimToLowerCase(event.title), FESTIVAL_NAMES);
}

export function classifyDiscoveryEvent(event: ClassifiableEvent): DiscoveryEventKind {
  const recorded = trimToLowerCase(event.discoveryEntityKind);
  const recordedPart = PART_KINDS.find((kind) => kind === recorded);
  if (recordedPart) return recordedPart;
  if (isDiscoveryFestivalHub(event) || isFeaturedFestivalHub(event)) return 'festival';

  const title = trimToLowerCase(event.title);
  if (TICKET_OFFER_TITLES.some((pattern) => pattern.test(title))) return 'ticket_offer';

  // A blank parent ID counts as none.
  const hasParent = parseOptionalString(event.parentFestivalEventId) !== undefined;
  if (!hasParent && !namesFeaturedFestival(event)) return 'event';
  // Products are tested before days, so a festival's "Saturday Parking" is a ticket offer and not
  // a day.
  if (FESTIVAL_PRODUCT.test(title)) return 'ticket_offer';
  if (FESTIVAL_DAY.test(title)) return 'festival_day_fragment';
  // Naming the festival isn't enough to be part of it: an afterparty without a parent stays an
  // event, while a listing with a parent becomes a session.
  return hasParent ? 'festival_session' : 'event';
}

export function isDiscoveryFeedEligible(event: ClassifiableEvent): boolean {
  const kind = classifyDiscoveryEvent(event);
  return kind === 'event' || kind === 'festival';
}

/**
 * The source's ID is only in the payload, so it is copied to where the classifier looks for it.
 * Without it, a featured hub stored under another ID could be missed. The returned events are the
 * original objects.
 */
export function filterDiscoveryFeedEvents<Event extends DiscoveryEvent>(events: readonly Event[]): Event[] {
  return events.filter((event) =>
    isDiscoveryFeedEligible({
      ...event,
      sourceEventId: parseOptionalString(event.sourcePayload?.source_event_id),
    }),
  );
}

/**
 * A hub that isn't known by its ID must both be marked as a hub and name the featured festival.
 */
export function resolveFestivalPassesUrl(event: ClassifiableEvent): string | null {
  const isHub =
    isFeaturedFestivalHub(event) || (event.isFestivalHub === true && namesFeaturedFestival(event));
  return isHub ? FEATURED_FESTIVAL.passesUrl : null;
}

/** Null if the row has no title, or needs the title of a festival that isn't known here. */
export function resolvePublicActivityEventTitle(row: {
  id?: string | null;
  title?: string | null;
  discovery_entity_kind?: string | null;
  parent_festival_event_id?: string | null;
}): string | null {
  const event = {
    id: row.id,
    title: row.title,
    discoveryEntityKind: row.discovery_entity_kind,
    parentFestivalEventId: row.parent_festival_event_id,
  };
  // The hub gets the configured title even if its row has none.
  if (isFeaturedFestivalHub(event)) return FEATURED_FESTIVAL.title;

  const kind = classifyDiscoveryEvent(event);
  // A session keeps its own title, since it can stand alone. Only passes and days borrow one.
  if (kind !== 'ticket_offer' && kind !== 'festival_day_fragment')
    return parseOptionalString(row.title) ?? null;
  // A pass that belongs to another festival and doesn't name the featured one gives null.
  const isFeatured =
    event.parentFestivalEventId === BAJA_BEACH_FEST_2026_PARENT_ID || namesFeaturedFestival(event);
  return isFeatured ? FEATURED_FESTIVAL.title : null;
}
