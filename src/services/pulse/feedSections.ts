import { getOrFetch, invalidateCache } from '@/core/cache/appDataCache';
import { buildPulseSectionCacheKey, CACHE_TTL, type PulseCacheSection } from '@/core/cache/cacheKeys';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import { isUuid } from '@/core/text/uuid';
import { sortByDescending, uniqueBy } from '@/core/values/lists';
import type { PulseRsvpActivityItem } from '@/domain/pulse/activity/activityTypes';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { mapStoryClipRowToPulseLiveClip } from '@/domain/pulse/pools/storyClipRow';
import { mergeClipsById } from '@/domain/pulse/pools/surfacePools';
import type { PulsePost } from '@/domain/pulse/pulsePost';
import { isPulseFetchError, type PulseReadResult } from '@/domain/pulse/readResult';
import type { EventSocialSignal } from '@/domain/ranking/signals/socialSignals';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { fetchCuratedListEventIdsByCity } from '@/services/curated/cityEventIds';
import { fetchEventSocialSignalsForCity } from '@/services/ranking/socialSignals';

import { fetchPulseRsvpActivity } from './activityReads';
import { fetchPulseLiveSessions, fetchPulsePosts } from './content/contentReads';
import { fetchFollowingStoryClipRows } from './content/storyClipRows';
import { readWithLongCache } from './longCache';
import { fetchPulseMediaPools } from './mediaPools';

export type PulseSectionsRequest = {
  cityKey: string;
  cityName: string;
  /**
   * The city whose broadcasts are loaded: the feed's city, or on a trip, the city where the member is. Null if the
   * member's city is unknown.
   */
  liveCityKey: string | null;
  userId: string | null;
  followedUserIds: readonly string[];
  weights: UserDiscoveryWeights;
  forceRefresh: boolean;
};

export type PulseSectionLists = {
  liveSessions: PulseLiveClip[];
  liveFreshness: 'fresh' | 'cached';
  highlightClips: PulseLiveClip[];
  userMediaClips: PulseLiveClip[];
  externalSocialSignals: EventSocialSignal[];
  curatedListEventIds: string[];
  socialSignalsFailed: boolean;
  activities: PulseRsvpActivityItem[];
  posts: PulsePost[];
};

export type PulseSectionAnswer = Partial<PulseSectionLists> & { failure?: string | null };

const LIMITS = { live: 10, clips: 40, activity: 20, posts: 20 };
/** More ids would make the request's URL too long. */
const MAX_POST_CREATORS = 100;
/** If one of these fails, don't cache the result. It could contain muted members, or lack followed ones. */
const PERSONAL_SOURCES = ['mute_preferences', 'following_scenes'];

const viewerKey = ({ userId }: PulseSectionsRequest) => userId ?? 'anon';
const circleKey = (request: PulseSectionsRequest) =>
  `${viewerKey(request)}:${request.followedUserIds.join('|')}`;
const hasFailed = (result: PulseReadResult<unknown>) =>
  isPulseFetchError(result.sourceStatus, result.debugReason);

async function readThroughCache<Value extends { items: unknown[] }>(
  { cityKey, forceRefresh }: PulseSectionsRequest,
  {
    section,
    key,
    shouldCache,
  }: { section: PulseCacheSection; key: string; shouldCache: (value: Value) => boolean },
  read: () => Promise<Value>,
) {
  const answer = await getOrFetch(key, read, { ttlMs: CACHE_TTL.pulse, forceRefresh, shouldCache });
  logPerfMetric('pulse_section', {
    section,
    cacheHit: answer.cacheHit,
    rows: answer.data.items.length,
    cityKey,
  });
  return answer;
}

/** An error isn't cached. Otherwise, an outage would later look like a city without activity. */
async function readList<Item>(
  request: PulseSectionsRequest,
  { section, city = request.cityKey, owner }: { section: PulseCacheSection; city?: string; owner: string },
  read: () => Promise<PulseReadResult<Item>>,
) {
  const key = buildPulseSectionCacheKey(section, city, owner);
  const { data, stale } = await readThroughCache(
    request,
    { section, key, shouldCache: (result) => !hasFailed(result) },
    read,
  );
  if (hasFailed(data)) throw new Error(data.debugReason ?? `pulse_${section}_failed`);
  return { items: data.items, stale };
}

async function readMedia({
  cityKey,
  cityName,
  userId: viewerUserId,
  followedUserIds,
  weights,
  forceRefresh,
}: PulseSectionsRequest) {
  const [pools, rows] = await Promise.all([
    fetchPulseMediaPools({
      cityKey,
      cityName,
      discoveryWeights: weights,
      clipLimit: LIMITS.clips,
      viewerUserId,
      forceRefresh,
    }),
    fetchFollowingStoryClipRows({ limit: LIMITS.clips, viewerUserId, followedUserIds }).catch(() => null),
  ]);
  const storyClips = (rows ?? []).flatMap((row) => mapStoryClipRowToPulseLiveClip(row) ?? []);
  return {
    items: pools.highlights,
    userMedia: mergeClipsById(storyClips, pools.userMedia),
    failedSources: rows ? pools.failedSources : [...pools.failedSources, 'following_scenes'],
  };
}

/** A busy city's newest posts may include none by followed people, so this also reads theirs separately. */
async function readPosts({ cityKey, followedUserIds }: PulseSectionsRequest) {
  const ofCity = { limit: LIMITS.posts, cityKey };
  const creatorIds = followedUserIds.filter(isUuid).slice(0, MAX_POST_CREATORS);
  const [newest, followed] = await Promise.all([
    fetchPulsePosts(ofCity),
    creatorIds.length > 0 ? fetchPulsePosts({ ...ofCity, creatorIds }) : null,
  ]);
  const posts = uniqueBy([...newest.items, ...(followed?.items ?? [])], ({ id }) => id);
  return { ...newest, items: sortByDescending(posts, ({ createdAt }) => Date.parse(createdAt)) };
}

/** If `failure` is set, the lists are incomplete. */
export const PULSE_SECTION_READS = {
  async live(request) {
    const { liveCityKey } = request;
    const { items, stale } = await readList(
      request,
      { section: 'live', city: liveCityKey ?? 'physical-unavailable', owner: viewerKey(request) },
      () => fetchPulseLiveSessions({ limit: LIMITS.live, cityKey: liveCityKey ?? undefined }),
    );
    return { liveSessions: items, liveFreshness: stale ? 'cached' : 'fresh' };
  },

  async highlights(request) {
    const key = buildPulseSectionCacheKey('highlights', request.cityKey, circleKey(request));
    const { data } = await readThroughCache<Awaited<ReturnType<typeof readMedia>>>(
      request,
      {
        section: 'highlights',
        key,
        shouldCache: (media) =>
          media.failedSources.length === 0 && media.items.length + media.userMedia.length > 0,
      },
      () => readMedia(request),
    );
    if (data.failedSources.some((source) => PERSONAL_SOURCES.includes(source))) invalidateCache(key);
    const failure = data.failedSources.includes('pulse_clips') ? 'pulse_clips:query_error' : null;
    return { highlightClips: data.items, userMediaClips: data.userMedia, failure };
  },

  async social({ cityKey, cityName, forceRefresh }) {
    const [signals, curatedListEventIds] = await Promise.all([
      fetchEventSocialSignalsForCity({ cityKey, cityName }),
      readWithLongCache(`curatedEvents:${cityKey}`, () => fetchCuratedListEventIdsByCity(cityKey), {
        forceRefresh,
        // The list is also empty after an error, so don't cache an empty list.
        shouldCache: (eventIds) => eventIds.length > 0,
      }).catch(() => []),
    ]);
    return {
      externalSocialSignals: signals.ok ? signals.data : [],
      socialSignalsFailed: !signals.ok,
      curatedListEventIds,
    };
  },

  async activity(request) {
    const { items } = await readList(request, { section: 'rsvp', owner: circleKey(request) }, () =>
      fetchPulseRsvpActivity({
        limit: LIMITS.activity,
        cityKey: request.cityKey,
        followedActorIds: request.followedUserIds,
      }),
    );
    return { activities: items };
  },

  async posts(request) {
    const { items } = await readList(request, { section: 'posts', owner: circleKey(request) }, () =>
      readPosts(request),
    );
    return { posts: items };
  },
} satisfies Record<string, (request: PulseSectionsRequest) => Promise<PulseSectionAnswer>>;

export type PulseSectionName = keyof typeof PULSE_SECTION_READS;
