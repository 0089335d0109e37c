/*
 * Merges events, live clips and posts into one list and, if the feature is on, ranks them by a
 * single score. Each source has its own mapping to a common item, with zeros and false flags where
 * it has nothing to report, so the scoring needs no case for each type. With the feature off, the
 * items come back unscored: events, then clips, then posts, each in the order given.
 */
import { featureFlags } from '@config/featureFlags';

import { currentTime } from '@/core/time/clock';
import { WEEK_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import type { PulsePost } from '../pulsePost';
import { NO_HEAT, type PulseHeatFlags } from '../pulseScore';

/**
 * The points for an item of this moment. They fall in a straight line to zero at one week.
 */
const FULL_RECENCY = 50;
/**
 * These add up: an item that is live, hot and trending gets 140.
 */
const BONUS = { live: 100, hot: 25, trending: 15 };
/**
 * Views give a tenth of a point each, so they can add 100 points at most, as much as being live.
 */
const MAX_COUNTED_VIEWS = 1000;

const NO_INTERACTIONS = { likeCount: 0, commentCount: 0, repostCount: 0, viewCount: 0, goingCount: 0 };

/** The common form of an event, a clip or a post, so that they can be sorted by the same score. */
export type PulseTimelineItem = {
  id: string;
  contentType: 'event' | 'live' | 'video_highlight' | 'photo_highlight' | 'post';
  authorName?: string;
  authorId?: string;
  title?: string;
  /**
   * Events set only this time, and clips and posts only createdAt, so an event's recency goes by
   * its start.
   */
  eventTime?: string;
  createdAt?: string;
  media: { url: string | null; mediaType: string | null; posterUrl?: string };
  context: { eventId?: string; placeId?: string; city: string; liveSessionId?: string };
  visibility: string;
  interactions: typeof NO_INTERACTIONS;
  rankingInputs: PulseHeatFlags & { pulseScore?: number };
};

export type TimelineOptions = { enabled?: boolean; nowMs?: number };

/**
 * The three counts that may be missing become 0. An undefined one would make the whole score NaN
 * and break the sorting.
 */
export function normalizePulseEventCard(card: PulseCard): PulseTimelineItem {
  const { likeCount = 0, commentCount = 0, repostCount = 0, viewCount, goingCount } = card;
  const { isLive, isTrending, isHot } = card;
  return {
    id: `event:${card.eventId}`,
    contentType: 'event',
    authorName: card.hostName ?? card.creatorName,
    authorId: card.hostUserId,
    title: card.title,
    eventTime: card.startsAt,
    media: { url: card.imageUrl || null, mediaType: card.mediaType ?? 'image', posterUrl: card.posterUrl },
    context: { eventId: card.eventId, placeId: card.venueId, city: card.city },
    visibility: card.visibility ?? 'public',
    interactions: { likeCount, commentCount, repostCount, viewCount, goingCount },
    rankingInputs: { isLive, isTrending, isHot, pulseScore: card.pulseScore.value },
  };
}

/**
 * Being live decides the type before the medium does. An empty address becomes null, so a consumer
 * has one value to check for "no picture".
 */
export function normalizePulseLiveClip(clip: PulseLiveClip): PulseTimelineItem {
  const highlight = clip.mediaType === 'video' ? 'video_highlight' : 'photo_highlight';
  const { eventId, venueId: placeId, city, liveSessionId } = clip;
  return {
    id: `clip:${clip.id}`,
    contentType: clip.isLive ? 'live' : highlight,
    authorName: clip.creatorName,
    authorId: clip.creatorId,
    title: clip.title,
    createdAt: clip.createdAt,
    media: { url: clip.imageUrl || null, mediaType: clip.mediaType ?? 'image' },
    context: { eventId, placeId, city, liveSessionId },
    visibility: clip.visibility ?? 'public',
    interactions: { ...NO_INTERACTIONS, viewCount: clip.viewCount },
    rankingInputs: { ...NO_HEAT, isLive: clip.isLive },
  };
}

/**
 * Without counts or heat, a post scores on recency alone, so 50 is its highest score.
 */
export function normalizePulsePost(post: PulsePost): PulseTimelineItem {
  return {
    id: `post:${post.id}`,
    contentType: 'post',
    authorName: post.creatorName,
    authorId: post.creatorId,
    title: post.title,
    createdAt: post.createdAt,
    media: { url: null, mediaType: null },
    context: { eventId: post.eventId, placeId: post.venueId, city: post.city },
    visibility: post.visibility,
    interactions: NO_INTERACTIONS,
    rankingInputs: NO_HEAT,
  };
}

const timeOf = (item: PulseTimelineItem) => parseInstant(item.createdAt) ?? parseInstant(item.eventTime);

/**
 * Example: 10 likes, 3 comments, 1 repost and 4 going give 10 + 6 + 2 + 4 = 22. Then 500 views add
 * 50, an age of half a week 25, being hot 25, and a pulseScore of 80 another 8, for a total of
 * 130.
 */
export function scoreNormalizedFeedItem(item: PulseTimelineItem, nowMs: number): number {
  const { likeCount, commentCount, repostCount, goingCount, viewCount } = item.interactions;
  const { isLive, isHot, isTrending, pulseScore = 0 } = item.rankingInputs;

  const engagement = likeCount + 2 * commentCount + 2 * repostCount + goingCount;
  const views = Math.min(viewCount, MAX_COUNTED_VIEWS) / 10;
  // A time in the future counts as age 0 and gets full recency. Without a readable time the age is
  // Infinity, which the next line turns into 0 points.
  const age = Math.max(0, nowMs - (timeOf(item) ?? -Infinity));
  const recency = FULL_RECENCY * Math.max(0, 1 - age / WEEK_MS);
  const heat = (isLive ? BONUS.live : 0) + (isHot ? BONUS.hot : 0) + (isTrending ? BONUS.trending : 0);
  return engagement + views + recency + heat + pulseScore / 10;
}

export function composeMixedTimeline(
  content: {
    eventCards?: readonly PulseCard[];
    liveClips?: readonly PulseLiveClip[];
    posts?: readonly PulsePost[];
  },
  { enabled = featureFlags.enableMixedTimelineFeed, nowMs = currentTime() }: TimelineOptions = {},
): PulseTimelineItem[] {
  const { eventCards = [], liveClips = [], posts = [] } = content;
  const items = [
    ...eventCards.map(normalizePulseEventCard),
    ...liveClips.map(normalizePulseLiveClip),
    ...posts.map(normalizePulsePost),
  ];
  if (!enabled) return items;

  // Scores are worked out once per item, before sorting. Equal scores put the later time first,
  // with an unknown time as 0. The id settles what is left, so the order doesn't depend on the
  // input.
  return items
    .map((item) => ({ item, score: scoreNormalizedFeedItem(item, nowMs), time: timeOf(item) ?? 0 }))
    .sort((a, b) => b.score - a.score || b.time - a.time || (a.item.id < b.item.id ? -1 : 1))
    .map(({ item }) => item);
}
