/*
 * Grades how far an event or a place can be relied on, from its source and verification fields.
 * Each grader returns at the first rule that fits, so the order of the checks is part of the
 * result. Other code uses the event grades to keep non-production events off the map.
 */
import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { type EventSourceQuality, type MapSourceQuality, type PlaceSourceQuality } from './mapPin';

const SYNTHETIC_SOURCES = new Set([
  'world_cup_local',
  'mock',
  'demo',
  'seed',
  'synthetic',
  'placeholder',
  'sample',
  'faker',
]);

export function isNonProductionQuality(quality: MapSourceQuality | undefined): boolean {
  return quality === 'synthetic' || quality === 'mock' || quality === 'fallback';
}

export function resolveEventSourceQuality(
  event: Pick<DiscoveryEvent, 'source' | 'backendEventId'>,
): EventSourceQuality {
  const source = trimToLowerCase(event.source);
  // Comes before the `backendEventId` check, so an event from "seed" stays synthetic even if it
  // has a backend id. The source "mock" also gives "synthetic" here.
  if (SYNTHETIC_SOURCES.has(source)) return 'synthetic';
  if (source === 'user') return 'user_created_event';
  if (source === 'imported' || source === 'curated') return 'imported_event';
  // A backend id is enough to make an event with an unlisted source real.
  if (source === 'backend' || trimToNull(event.backendEventId)) return 'real_event';
  // An unlisted source gives "fallback" and a blank one "mock". Both count as non-production.
  return source ? 'fallback' : 'mock';
}

export function resolveWatchPlaceSourceQuality(place: Omit<WatchPlace, 'id' | 'name'>): PlaceSourceQuality {
  const verification = trimToLowerCase(place.verification);
  const level = place.verificationLevel ?? 0;
  // Grades run from strongest to weakest, and either the level or the verification text is enough.
  // Level 3 gives "approved_place" even without any verification text.
  if (level >= 3 || ['official_source', 'official_fan_zone'].includes(verification)) return 'approved_place';
  if (level >= 2 || ['verified', 'venue_verified'].includes(verification)) return 'trusted_place';

  const isVouchedFor =
    level >= 1 ||
    place.submissionStatus === 'approved' ||
    trimToLowerCase(place.sourceName).includes('ticketmaster');
  // "real_place" is the default when nothing vouches for the place, so it ranks below
  // "candidate_place".
  return isVouchedFor ? 'candidate_place' : 'real_place';
}
