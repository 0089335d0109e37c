/*
 * Filters clips for the tabs of the highlight surface and picks the text for an empty tab. Clips
 * first pass the filter of the live highlight pool, so one that the pool refuses is in no tab, not
 * even 'all'. The 'teams' tab takes a separate path because it ranks clips, while the others test
 * each clip alone and keep the order. The caller prepares the follows with
 * `buildPulseHighlightFollowingContext` and passes them in the context.
 */
import { t } from '@i18n/i18n';

import { trimToEmpty } from '@/core/text/trim';
import type { FollowSubject } from '@/domain/social/followItem';

import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import type { NearbyAnchor } from '../nearbyCity';
import { filterLiveHighlightPoolClips } from '../pools/surfacePools';
import { followedKeysOf } from '../selection/followingRules';
import {
  isPulseActiveLiveClip,
  isPulseEventMomentClip,
  isPulseHighlightContentClip,
  isPulseNearbyListClip,
} from './clipTests';
import type { PulseHighlightFallbackSection } from './fallbackSections';
import { clipMatchesTeamKey, type PulseHighlightTeamContext, selectTeamClips } from './teamClips';

const PULSE_HIGHLIGHT_SURFACE_TABS = [
  'all',
  'live',
  'highlights',
  'nearby',
  'following',
  'events',
  'teams',
] as const;

export type PulseHighlightSurfaceTabId = (typeof PULSE_HIGHLIGHT_SURFACE_TABS)[number];

type PulseHighlightFilterContext = {
  anchor: NearbyAnchor;
  following: ReturnType<typeof buildPulseHighlightFollowingContext>;
  teams?: PulseHighlightTeamContext;
};

export function getPulseHighlightSurfaceTabs() {
  return PULSE_HIGHLIGHT_SURFACE_TABS.map((id) => ({ id, label: t(`pulse.clipLists.filters.${id}`) }));
}

/**
 * Users and organizers share one set because both are compared with the `creatorId` of a clip.
 */
export function buildPulseHighlightFollowingContext(follows: readonly FollowSubject[]) {
  return {
    followedUserIds: followedKeysOf(follows, 'user', 'organizer'),
    followedVenueIds: followedKeysOf(follows, 'venue'),
    followedTeamKeys: followedKeysOf(follows, 'team'),
  };
}

/**
 * The `Record` type demands a test for each tab but 'teams', so a new tab id without one doesn't
 * compile.
 */
const TAB_TESTS: Record<
  Exclude<PulseHighlightSurfaceTabId, 'teams'>,
  (clip: PulseLiveClip, context: PulseHighlightFilterContext) => boolean
> = {
  all: () => true,
  // The second argument of a tab test is the context, while the function called here expects a
  // time there, so the arrow leaves it out.
  live: (clip) => isPulseActiveLiveClip(clip),
  highlights: (clip) => isPulseHighlightContentClip(clip),
  nearby: (clip, { anchor }) => isPulseNearbyListClip(clip, anchor),
  // One match is enough: a clip without a creator can still belong here through its venue or a
  // followed team.
  following: (clip, { following }) =>
    following.followedUserIds.has(trimToEmpty(clip.creatorId)) ||
    following.followedVenueIds.has(trimToEmpty(clip.venueId)) ||
    [...following.followedTeamKeys].some((key) => clipMatchesTeamKey(clip, key)),
  events: isPulseEventMomentClip,
};

export function filterPulseHighlightSurfaceClips(
  clips: readonly PulseLiveClip[],
  tab: PulseHighlightSurfaceTabId,
  context: PulseHighlightFilterContext,
): PulseLiveClip[] {
  const pool = filterLiveHighlightPoolClips(clips);
  return tab === 'teams'
    ? selectTeamClips(pool, context.teams)
    : pool.filter((clip) => TAB_TESTS[tab](clip, context));
}

/**
 * Counts the clips as they are passed in, without applying the pool filter or a tab.
 */
export function pulseHighlightSurfaceHasAnyContent(
  clips: readonly PulseLiveClip[],
  eventCards: readonly PulseCard[],
  fallbackSections: readonly PulseHighlightFallbackSection[],
): boolean {
  return clips.length + eventCards.length > 0 || fallbackSections.some((section) => section.clips.length > 0);
}

/**
 * Null means that there is content and no empty text is due. Only 'live' has its own wording; the
 * other tabs share one.
 */
export function resolvePulseHighlightSurfaceEmptyCopy(tab: PulseHighlightSurfaceTabId, hasContent: boolean) {
  if (hasContent) return null;
  const kind = tab === 'live' ? 'nobodyLive' : 'noHighlights';
  return { title: t(`pulse.clipLists.empty.${kind}.title`), body: t(`pulse.clipLists.empty.${kind}.body`) };
}
