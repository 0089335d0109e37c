import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { filterMutedClips } from '@/domain/pulse/pools/mutes';
import { mergePulseLiveHighlightSources } from '@/domain/pulse/pools/surfacePools';
import { buildLiveHighlightClipsFromPulseCards } from '@/domain/pulse/selection/highlightCandidates';

import { fetchPulseEventCards } from './cards/cardReads';
import { fetchContentMutes } from './content/contentMutes';
import { fetchPulseLiveClips, fetchPulseLiveSessions } from './content/contentReads';
import { fetchPulseHighlightClips, type MediaPoolOptions } from './mediaPools';

export type PulseHighlightSurfaceData = {
  clips: PulseLiveClip[];
  eventCards: PulseCard[];
  liveSessionsAvailable: boolean;
  clipsAvailable: boolean;
};

export async function fetchPulseHighlightSurfaceData(
  viewerUserId: string | null,
  options: Pick<MediaPoolOptions, 'cityKey' | 'cityName' | 'discoveryWeights'>,
): Promise<PulseHighlightSurfaceData> {
  const { cityKey, cityName } = options;
  const [sessions, recent, highlights, cards, mutes] = await Promise.all([
    fetchPulseLiveSessions({ limit: 20, cityKey: cityKey ?? undefined }),
    fetchPulseLiveClips({ limit: 40 }),
    fetchPulseHighlightClips({ ...options, clipLimit: 24, videoMomentLimit: 24, youtubeLiveLimit: 12 }),
    fetchPulseEventCards({ limit: 30, cityKey, city: cityName }),
    viewerUserId ? fetchContentMutes(viewerUserId) : null,
  ]);
  const fromEvents = buildLiveHighlightClipsFromPulseCards(cards.items, { minClips: 1, maxClips: 16 });
  const clips = mergePulseLiveHighlightSources(sessions.items, highlights, recent.items, fromEvents);
  return {
    clips: viewerUserId ? filterMutedClips(clips, mutes, viewerUserId) : clips,
    eventCards: cards.items,
    liveSessionsAvailable: sessions.sourceStatus !== 'fallback',
    clipsAvailable: recent.sourceStatus !== 'fallback' && (!viewerUserId || mutes !== null),
  };
}
