/*
 * Decides which clips and activities a tab shows, and in what order. `mergeFeedClips` first joins
 * new and loaded clips and refreshes their live state. `buildTabScope` works out which events
 * belong to the tab, and the select functions use that scope to admit items and, on ranked tabs,
 * to sort them. A scope holds the cards' event ids as they were when it was built, so it must be
 * built again when the cards change.
 */
import { sortByDescending } from '@/core/values/lists';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import type { PulseRsvpActivityItem } from '../activity/activityTypes';
import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { matchesPulseNearbyCity } from '../nearbyCity';
import { filterLiveHighlightPoolClips, mergeClipsById } from '../pools/surfacePools';
import { isPulseFollowingClip } from '../pools/userMedia';
import type { PulseTabKey } from '../pulseTabs';
import { eventIdsOf } from '../selection/cardLists';
import { applyPulseGoLiveFlag, isPulseGoLiveBroadcast } from '../selection/goLive';
import { isPublicSocialPulseActivity, recency } from '../selection/socialProof';
import {
  filterPulseCandidatesForTab,
  type PulseTabContext,
  scoreTabCityRelevance,
} from '../selection/tabFilter';
import { scorePulseLiveClipForUser } from '../video/momentRanking';
import {
  pulseYoutubeClipMatchesNearbyFilter,
  pulseYoutubeClipMatchesWorldCupFilter,
} from '../video/videoTiles';

/**
 * The limit itself is enough: 500 views pass and 499 don't. It is used only for clips whose event
 * has no card.
 */
const TRENDING_CLIP_VIEWS = 500;
const RANKED_TABS: readonly PulseTabKey[] = ['nearby', 'world_cup'];

export type TabListViewer = {
  userId: string | null;
  followedUserIds: ReadonlySet<string>;
  weights: UserDiscoveryWeights;
};

type TabScope = {
  tab: PulseTabKey;
  context: PulseTabContext;
  holdsEvent: (eventId?: string) => boolean | undefined;
};

/** `holdsEvent` tells whether the event belongs to the tab. It returns undefined for an event without a card. */
export function buildTabScope(
  tab: PulseTabKey,
  cards: readonly PulseCard[],
  context: PulseTabContext,
): TabScope {
  // Two sets are needed to tell an event that the tab's filter turned down from one that has no
  // card at all.
  const known = eventIdsOf(cards);
  const candidates = eventIdsOf(filterPulseCandidatesForTab(tab, cards, context));
  return {
    tab,
    context,
    holdsEvent: (eventId = '') => (known.has(eventId) ? candidates.has(eventId) : undefined),
  };
}

/** Shows the member's new clips at the start of the list until the backend returns them. */
export function leadWithPending(
  pending: readonly PulseLiveClip[],
  loaded: readonly PulseLiveClip[],
): PulseLiveClip[] {
  // A pending clip is dropped before the merge if it is already loaded, so the loaded copy and its
  // position are kept.
  const loadedIds = new Set(loaded.map(({ id }) => id));
  return mergeClipsById(
    pending.filter(({ id }) => !loadedIds.has(id)),
    loaded,
  );
}

/** Also removes the tiles of broadcasts that have ended. */
export function mergeFeedClips(
  optimistic: readonly PulseLiveClip[],
  loaded: readonly PulseLiveClip[],
  nowMs: number,
): PulseLiveClip[] {
  // The live flag must be refreshed before the filter reads it. A tile whose id is also its
  // session id is the broadcast itself, and goes when it is no longer live. A clip `c1` made in
  // session `s1` has an id of its own and stays.
  return leadWithPending(optimistic, loaded)
    .map((clip) => applyPulseGoLiveFlag(clip, nowMs))
    .filter((clip) => clip.isLive || clip.id !== clip.liveSessionId);
}

function admitsClip(
  clip: PulseLiveClip,
  { tab, context, holdsEvent }: TabScope,
  viewer: TabListViewer,
): boolean {
  // An event that doesn't belong to the tab rules the clip out. An event that does belong isn't
  // enough on the live and following tabs, where the clip itself must qualify, so those two checks
  // come before `byEvent` is accepted.
  const byEvent = holdsEvent(clip.eventId);
  if (byEvent === false) return false;
  if (tab === 'live_now') return isPulseGoLiveBroadcast(clip, context.nowMs);
  if (tab === 'following') return isPulseFollowingClip(clip, viewer.followedUserIds, viewer.userId);
  if (byEvent) return true;
  if (tab === 'trending') return clip.viewCount >= TRENDING_CLIP_VIEWS;
  if (tab === 'world_cup') return pulseYoutubeClipMatchesWorldCupFilter(clip);
  // Members see their own clips here whatever the city. For a guest the user id is null, and a
  // clip without a creator has undefined, so the strict comparison doesn't take it for the guest's
  // own. Tabs not named in this function admit nothing more.
  return (
    tab === 'nearby' &&
    (clip.creatorId === viewer.userId ||
      pulseYoutubeClipMatchesNearbyFilter(clip, context.anchor) ||
      matchesPulseNearbyCity(clip, context.anchor))
  );
}

function admitsActivity(activity: PulseRsvpActivityItem, { tab, context, holdsEvent }: TabScope): boolean {
  // Unlike for clips, the event's answer is final both ways, and the rules below apply only to
  // events without a card.
  const byEvent = holdsEvent(activity.eventId);
  if (byEvent !== undefined) return byEvent;
  // A missing count is taken as zero, so at least one person must be known to be there.
  if (tab === 'live_now') return (activity.hereNowCount ?? 0) > 0;
  if (tab === 'nearby' || tab === 'following') return matchesPulseNearbyCity(activity, context.anchor);
  return tab === 'trending';
}

function scoreCity(
  item: PulseLiveClip | PulseRsvpActivityItem,
  text: string,
  { tab, context }: TabScope,
): number {
  // Clips and activities are scored by the same fields, and only the main text differs: a title
  // for one, the activity text for the other.
  const textParts = [text, item.creatorName, item.city, item.neighborhood];
  return scoreTabCityRelevance(tab, { itemCity: item.city, textParts }, context);
}

export function selectTabLiveClips(
  clips: readonly PulseLiveClip[],
  scope: TabScope,
  viewer: TabListViewer,
): PulseLiveClip[] {
  const admitted = filterLiveHighlightPoolClips(clips).filter((clip) => admitsClip(clip, scope, viewer));
  // The other tabs keep the order in which the clips came, so pending clips stay in front there.
  if (!RANKED_TABS.includes(scope.tab)) return admitted;
  return sortByDescending(
    admitted,
    (clip) => scorePulseLiveClipForUser(clip, viewer.weights),
    (clip) => scoreCity(clip, clip.title, scope),
    recency,
  );
}

export function selectTabActivities(
  activities: readonly PulseRsvpActivityItem[],
  scope: TabScope,
): PulseRsvpActivityItem[] {
  const admitted = activities.filter(
    (item) => isPublicSocialPulseActivity(item) && admitsActivity(item, scope),
  );
  // Activities have no score for the member's taste, so the city comes first here, and then the
  // time.
  return RANKED_TABS.includes(scope.tab)
    ? sortByDescending(admitted, (item) => scoreCity(item, item.activityText, scope), recency)
    : admitted;
}
