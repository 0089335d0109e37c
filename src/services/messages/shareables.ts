import { isUuid } from '@/core/text/uuid';
import { parseInstant } from '@/core/time/instants';
import { toZonedIso } from '@/core/time/zones';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveDiscoveryEventTimeZone } from '@/domain/events/time/eventTimeZone';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { fetchPulseLiveClips } from '@/services/pulse/content/contentReads';

import type { SharedClip, SharedEvent } from './sendMessage';

const EVENTS_OFFERED = 30;
const CLIPS_OFFERED = 20;

const idOf = ({ backendEventId, id }: DiscoveryEvent) => backendEventId ?? id;

/** Null when they could not be read. */
export async function fetchShareableEvents(): Promise<DiscoveryEvent[] | null> {
  const { events, sourceStatus, debugReason } = await fetchPublicWatchEventsForDiscovery({
    limit: EVENTS_OFFERED,
  });
  if (isDiscoveryFetchError(sourceStatus, debugReason)) return null;
  return events.filter((event) => isUuid(idOf(event)) && event.source !== 'world_cup_local');
}

/** Null when they could not be read. */
export async function fetchShareableClips(): Promise<PulseLiveClip[] | null> {
  const { items, sourceStatus } = await fetchPulseLiveClips({ limit: CLIPS_OFFERED, publicShareOnly: true });
  if (sourceStatus === 'fallback') return null;
  return items.filter(
    ({ id, visibility, status }) => isUuid(id) && visibility === 'public' && status === 'active',
  );
}

export function describeSharedEvent(event: DiscoveryEvent): SharedEvent {
  const { title, venue, startTime } = event;
  const start = parseInstant(startTime);
  return {
    eventId: idOf(event),
    title,
    venue: venue.name || undefined,
    city: venue.location.city || undefined,
    startsAt: start === null ? undefined : toZonedIso(start, resolveDiscoveryEventTimeZone(event)),
  };
}

export function describeSharedClip({ id, title, contentKind, eventId }: PulseLiveClip): SharedClip {
  return { clipId: id, caption: title, contentKind: contentKind ?? 'clip', eventId };
}
