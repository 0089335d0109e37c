import { isUuid } from '@/core/text/uuid';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { fetchPulseLiveClips } from '@/services/pulse/content/contentReads';

import type { SharedClip, SharedEvent } from './sendMessage';

const EVENTS_OFFERED = 30;
const CLIPS_OFFERED = 20;

const idOf = ({ backendEventId, id }: DiscoveryEvent) => backendEventId ?? id;

export async function fetchShareableEvents(): Promise<DiscoveryEvent[] | null> {
  const { events, sourceStatus, debugReason } = await fetchPublicWatchEventsForDiscovery({
    limit: EVENTS_OFFERED,
  });
  if (isDiscoveryFetchError(sourceStatus, debugReason)) return null;
  return events.filter((event) => isUuid(idOf(event)) && event.source !== 'world_cup_local');
}

export async function fetchShareableClips(): Promise<PulseLiveClip[] | null> {
  const { items, sourceStatus } = await fetchPulseLiveClips({ limit: CLIPS_OFFERED, publicShareOnly: true });
  if (sourceStatus === 'fallback') return null;
  return items.filter(
    ({ id, visibility, status }) => isUuid(id) && visibility === 'public' && status === 'active',
  );
}

export const describeSharedEvent = (event: DiscoveryEvent): SharedEvent => ({ eventId: idOf(event) });

export const describeSharedClip = ({ id, contentKind = 'clip' }: PulseLiveClip): SharedClip => ({
  clipId: id,
  contentKind,
});
