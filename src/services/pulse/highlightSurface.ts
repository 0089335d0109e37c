import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { filterMutedClips } from '@/domain/pulse/pools/mutes';
import { mergePulseLiveHighlightSources } from '@/domain/pulse/pools/surfacePools';
import { isPulseFetchError } from '@/domain/pulse/readResult';
import { buildLiveHighlightClipsFromPulseCards } from '@/domain/pulse/selection/highlightCandidates';

import { fetchPulseEventCards } from './cards/cardReads';
import { fetchContentMutes } from './content/contentMutes';
import { fetchPulseLiveClips, fetchPulseLiveSessions } from './content/contentReads';
import { fetchPulseMediaPools, type MediaPoolOptions } from './mediaPools';

export type PulseHighlightSurfaceData = {
  clips: PulseLiveClip[];
  eventCards: PulseCard[];
  liveSessionsAvailable: boolean;
  clipsAvailable: boolean;
  /** Some of the lists couldn't be read. */
  isIncomplete: boolean;
};

export async function fetchPulseHighlightSurfaceData(
  viewerUserId: string | null,
  options: Pick<MediaPoolOptions, 'cityKey' | 'cityName' | 'discoveryWeights'>,
): Promise<PulseHighlightSurfaceData> {
  const { cityKey, cityName } = options;
  const [sessions, recent, pools, cards, mutes] = await Promise.all([
    fetchPulseLiveSessions({ limit: 20, cityKey: cityKey ?? undefined }),
    fetchPulseLiveClips({ limit: 40 }),
    fetchPulseMediaPools({ ...options, clipLimit: 24, videoMomentLimit: 24, youtubeLiveLimit: 12 }),
    fetchPulseEventCards({ limit: 30, cityKey, city: cityName }),
    viewerUserId ? fetchContentMutes(viewerUserId) : null,
  ]);
  const fromEvents = buildLiveHighlightClipsFromPulseCards(cards.items, { minClips: 1, maxClips: 16 });
  const clips = mergePulseLiveHighlightSources(sessions.items, pools.highlights, recent.items, fromEvents);
  return {
    clips: viewerUserId ? filterMutedClips(clips, mutes, viewerUserId) : clips,
    eventCards: cards.items,
    liveSessionsAvailable: sessions.sourceStatus !== 'fallback',
    clipsAvailable: recent.sourceStatus !== 'fallback' && (!viewerUserId || mutes !== null),
    isIncomplete:
      pools.failedSources.length > 0 ||
      [sessions, cards].some((read) => isPulseFetchError(read.sourceStatus, read.debugReason)),
  };
}
