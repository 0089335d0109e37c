import { featureFlags } from '@config/featureFlags';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { filterMutedClips } from '@/domain/pulse/pools/mutes';
import { filterLiveHighlightPoolClips, mergeClipsById } from '@/domain/pulse/pools/surfacePools';
import { isUserCreatedPulseMediaClip } from '@/domain/pulse/pools/userMedia';
import { isPulseFetchError } from '@/domain/pulse/readResult';
import { filterAllowedVideoMoments } from '@/domain/pulse/video/momentRails';
import {
  filterPulseNearbyVideoMoments,
  rankPulseVideoMomentsByPassport,
} from '@/domain/pulse/video/momentRanking';
import {
  mapVideoMomentToPulseLiveClip,
  mapYoutubeVideoSignalToPulseLiveClip,
} from '@/domain/pulse/video/videoTiles';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { areYoutubeContentSurfacesEnabled } from '@/domain/sports/reviewSafe/gates';

import { fetchContentMutes } from './content/contentMutes';
import { fetchPulseLiveClips } from './content/contentReads';
import { readWithLongCache } from './longCache';
import { fetchApprovedVideoMoments, fetchYoutubeVideoSignals } from './videoReads';

export type MediaPoolOptions = {
  cityKey?: string | null;
  cityName?: string | null;
  discoveryWeights?: UserDiscoveryWeights;
  clipLimit?: number;
  videoMomentLimit?: number;
  youtubeLiveLimit?: number;
  viewerUserId?: string | null;
  forceRefresh?: boolean;
};

export type PulseMediaPools = {
  highlights: PulseLiveClip[];
  userMedia: PulseLiveClip[];
  failedSources: string[];
};

async function readMomentTiles({
  cityKey,
  cityName,
  discoveryWeights,
  videoMomentLimit = 24,
  forceRefresh,
}: MediaPoolOptions) {
  const moments = await readWithLongCache(
    `videoMoments:${cityKey}:${videoMomentLimit}`,
    () => fetchApprovedVideoMoments({ cityKey, limit: videoMomentLimit }),
    { forceRefresh, shouldCache: ({ ok }) => ok },
  );
  if (!moments.ok) return null;
  const nearby = filterPulseNearbyVideoMoments(filterAllowedVideoMoments(moments.data), {
    cityKey,
    cityName,
  });
  return rankPulseVideoMomentsByPassport(nearby, discoveryWeights).map(mapVideoMomentToPulseLiveClip);
}

async function readSignalTiles({ youtubeLiveLimit = 20, forceRefresh }: MediaPoolOptions) {
  if (!featureFlags.enableYoutubeLive || !areYoutubeContentSurfacesEnabled()) return [];
  const signals = await readWithLongCache(
    `youtubeLive:${youtubeLiveLimit}`,
    () => fetchYoutubeVideoSignals({ liveOnly: true, limit: youtubeLiveLimit }),
    { forceRefresh, shouldCache: ({ ok }) => ok },
  );
  return signals.ok ? signals.data.map(mapYoutubeVideoSignalToPulseLiveClip) : null;
}

export async function fetchPulseMediaPools(options: MediaPoolOptions = {}): Promise<PulseMediaPools> {
  const { viewerUserId, clipLimit, cityKey } = options;
  // Also read the city's own clips, because the newest clips worldwide may include none from a quiet city.
  const [clips, cityClips, moments, signals, mutes] = await Promise.all([
    fetchPulseLiveClips({ limit: clipLimit }),
    cityKey ? fetchPulseLiveClips({ limit: clipLimit, cityKey }) : null,
    readMomentTiles(options),
    readSignalTiles(options),
    viewerUserId ? fetchContentMutes(viewerUserId) : new Map(),
  ]);

  const merged = mergeClipsById(signals ?? [], moments ?? [], cityClips?.items ?? [], clips.items);
  const tiles = viewerUserId ? filterMutedClips(merged, mutes, viewerUserId) : merged;
  const hasFailed = {
    pulse_clips: [clips, cityClips].some(
      (read) => read && isPulseFetchError(read.sourceStatus, read.debugReason),
    ),
    video_moments: !moments,
    youtube_signals: !signals,
    mute_preferences: !mutes,
  };
  return {
    highlights: filterLiveHighlightPoolClips(tiles),
    userMedia: tiles.filter(isUserCreatedPulseMediaClip),
    failedSources: Object.entries(hasFailed).flatMap(([source, failed]) => (failed ? source : [])),
  };
}
