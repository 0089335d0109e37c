/*
 * Joins event cards and posts into one feed, and picks nearby cards for a social tab without
 * results. composeMixedTimeline sets the order and returns ids, which are turned back into full
 * rows through a map.
 */
import { firstNonBlank } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';

import type { PulseCard } from '../cards/pulseCard';
import type { PulsePost } from '../pulsePost';
import type { PulseTabKey } from '../pulseTabs';
import { composeMixedTimeline, type TimelineOptions } from './timeline';

const SOCIAL_TABS: readonly PulseTabKey[] = ['live_now', 'trending', 'following'];

/** A post with a `clipId` is a member's scene or highlight. */
export type PulseFeedPost = PulsePost & { clipId?: string };

export type PulseFeedRow = { kind: 'event'; card: PulseCard } | { kind: 'post'; post: PulseFeedPost };

export function buildPulseFeedRows(
  eventCards: readonly PulseCard[],
  posts: readonly PulseFeedPost[],
  options?: TimelineOptions,
): PulseFeedRow[] {
  // The keys must match the ids from composeMixedTimeline, because an id without a row is silently
  // dropped. Of two cards with the same event id, the later one is kept.
  const rows = new Map<string, PulseFeedRow>();
  for (const card of eventCards) rows.set(`event:${card.eventId}`, { kind: 'event', card });
  for (const post of posts) rows.set(`post:${post.id}`, { kind: 'post', post });

  return composeMixedTimeline({ eventCards, posts }, options).flatMap(({ id }) => rows.get(id) ?? []);
}

export function pulseFeedRowKey(row: PulseFeedRow): string {
  return row.kind === 'event' ? row.card.id : `post:${row.post.id}`;
}

export function selectSocialTabNearbyBridgeCards({
  tab,
  tabHasResults,
  nearbyCards,
  limit = 8,
}: {
  tab: PulseTabKey;
  tabHasResults: boolean;
  nearbyCards: readonly PulseCard[];
  limit?: number;
}): PulseCard[] {
  if (tabHasResults || !SOCIAL_TABS.includes(tab)) return [];

  // Cards with neither id are left out. Duplicates go before the limit is applied, so they don't
  // use up any of its places.
  const keyOf = (card: PulseCard) => firstNonBlank(card.eventId, card.id);
  return uniqueBy(nearbyCards.filter(keyOf), keyOf).slice(0, limit);
}
