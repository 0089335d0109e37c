/*
 * Selects all that one tab shows, from a single source object: strips, rows, friends' lines,
 * updates and replacement cards. The steps build on each other. The strips are chosen first, and
 * the event list then leaves out what they hold. Posts and updates follow, and together these
 * decide whether the tab has results. Only then can the cards that fill an empty social tab be
 * picked.
 */
import { uniqueBy } from '@/core/values/lists';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';

import type { PulseRsvpActivityItem } from '../activity/activityTypes';
import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { matchesPulseNearbyCity } from '../nearbyCity';
import {
  mapPulseUserMediaClipsToFeedPosts,
  selectFollowingUserMediaClips,
  selectNearbyUserMediaClips,
} from '../pools/userMedia';
import type { PulsePost } from '../pulsePost';
import type { PulseTabKey } from '../pulseTabs';
import {
  collapseRecurringPulseTimeslots,
  dedupePulseCardsByEventId,
  eventIdsOf,
  withoutEventsOf,
} from '../selection/cardLists';
import {
  selectPulseLiveNowFallbackCards,
  shouldUsePulseLiveNowFallback,
  shouldUsePulseNearbyFallback,
  sortPulseCardsForFallback,
} from '../selection/fallbacks';
import { showsInterest } from '../selection/followingRules';
import { LIVE_AROUND_STRIP_SIZE } from '../selection/liveAround';
import type { PulseProductSections } from '../selection/productSections';
import { aggregatePulseFollowingActivities } from '../selection/socialProof';
import {
  pulseTabHasRenderableContent,
  selectPulseAhoraFallbackCards,
  selectPulseFeedEventCards,
  selectPulseTabEventCards,
  selectPulseUpcomingCityCards,
} from '../selection/tabCards';
import { filterPulseCandidatesForTab, type PulseTabContext } from '../selection/tabFilter';
import { buildPulseTabViewModel, type PulseTabViewModel } from '../selection/tabViewModel';
import { buildPulseFeedRows, type PulseFeedPost, selectSocialTabNearbyBridgeCards } from './feedRows';
import { buildPulseFollowingUpdates } from './followingUpdates';

/** A strip renders all its items immediately, unlike the list below it. So some strips show only this many. */
const SHORT_STRIP_SIZE = 3;

type Cards = readonly PulseCard[];

export type PulseTabSource = {
  selectedTab: PulseTabKey;
  nowMs: number;
  tabContext: PulseTabContext;
  /**
   * The cards before the tab's own filter. Nearby cards, replacement cards and cards outside the
   * trip's city are all drawn from here.
   */
  composedCards: Cards;
  sections: PulseProductSections;
  /**
   * The nearby tab shows all of these, the "Following" tab only those by followed creators, and
   * other tabs none.
   */
  posts: readonly PulsePost[];
  userMediaClips: readonly PulseLiveClip[];
  /**
   * Shown as clips on 'live_now' only. On the "Following" tab they become updates instead.
   */
  tabLiveClips: readonly PulseLiveClip[];
  rsvpActivities: readonly PulseRsvpActivityItem[];
  /** During a trip, the activity outside the trip's city. */
  outsideRsvpActivities: readonly PulseRsvpActivityItem[];
  followedUserIds: ReadonlySet<string>;
};

/**
 * Each list in this record is also subtracted from the tab's event list, so a strip added here is
 * kept free of repeats without further work.
 */
type Strips = Record<'now' | 'startingSoon' | 'laterTonight' | 'upcoming' | 'heatingUp', Cards>;

function selectStrips({ selectedTab, sections, nowMs }: PulseTabSource, nearbyCards: Cards): Strips {
  const none = { now: [], startingSoon: [], laterTonight: [], upcoming: [], heatingUp: [] };
  // The trending tab fills its heatingUp strip from the rising section, not from the section
  // called heatingUp.
  if (selectedTab === 'trending') return { ...none, heatingUp: sections.rising.slice(0, SHORT_STRIP_SIZE) };
  if (selectedTab !== 'nearby') return none;

  const now = sections.now.slice(0, LIVE_AROUND_STRIP_SIZE);
  const startingSoon = sections.startingSoon.slice(0, LIVE_AROUND_STRIP_SIZE);
  const heatingUp = sections.heatingUp.slice(0, SHORT_STRIP_SIZE);
  // Removes the whole now and startingSoon sections, not just the part shown, so an event cut off
  // by the strip size doesn't turn up as upcoming. From heatingUp only the shown cards are
  // removed.
  const rest = withoutEventsOf(nearbyCards, sections.now, sections.startingSoon, heatingUp);
  // The laterTonight strip is a substitute: one card in either of the first two strips is enough
  // to leave it empty.
  const isLull = now.length + startingSoon.length === 0;
  const laterTonight = isLull ? selectPulseAhoraFallbackCards(rest, { nowMs, limit: SHORT_STRIP_SIZE }) : [];
  // Needs the ids of laterTonight, so that strip has to be settled first.
  const upcoming = selectPulseUpcomingCityCards(rest, eventIdsOf(laterTonight), { nowMs });
  return { now, startingSoon, laterTonight, upcoming, heatingUp };
}

/**
 * Puts the forYou section first and then folds the slots of a recurring event into one card. The
 * slots are counted in all nearby cards, so a series is still recognised when some of its slots
 * have gone to a strip.
 */
function selectNearbyFeedCards({ sections, nowMs }: PulseTabSource, eventCards: Cards, strips: Strips) {
  return collapseRecurringPulseTimeslots(
    [...sections.forYou, ...selectPulseFeedEventCards({ ...strips, eventCards, nowMs })],
    eventCards,
  );
}

/**
 * The key is built from creator, title and file, as JSON so that the parts can't run together. A
 * clip without an address is keyed by its id, so clips aren't merged just because both lack one.
 */
function toClipPosts(clips: readonly PulseLiveClip[]): PulseFeedPost[] {
  // A row shows a still picture: for a video, its poster. A placeholder address already leads to a still picture.
  const stillOf = ({ mediaType, imageUrl, thumbnailUrl }: PulseLiveClip) =>
    mediaType === 'video' && !isCreatorMediaPlaceholderUrl(imageUrl) ? (thumbnailUrl ?? '') : imageUrl;
  // A capture can be posted as both a scene and a highlight, with the same file and caption. Show it only once.
  const captures = uniqueBy(clips, ({ id, creatorId, title, imageUrl }) =>
    JSON.stringify([creatorId, title, imageUrl || id]),
  );
  // The still picture is put in after the grouping, so that captures are compared by their own
  // file and not by their poster.
  return mapPulseUserMediaClipsToFeedPosts(captures.map((clip) => ({ ...clip, imageUrl: stillOf(clip) })));
}

/**
 * On tabs other than these two there are no posts, and the rows consist of events alone.
 */
function selectPosts(source: PulseTabSource, followedPosts: readonly PulsePost[]): PulseFeedPost[] {
  const { selectedTab, posts, userMediaClips, followedUserIds, tabContext } = source;
  if (selectedTab === 'nearby')
    return [...posts, ...toClipPosts(selectNearbyUserMediaClips(userMediaClips, tabContext.anchor))];
  if (selectedTab === 'following')
    return [...followedPosts, ...toClipPosts(selectFollowingUserMediaClips(userMediaClips, followedUserIds))];
  return [];
}

function selectActivities(source: PulseTabSource) {
  const { selectedTab, sections, rsvpActivities, followedUserIds } = source;
  const none = { yourPeople: [], rsvpActivities: [], outsideActivities: [] };
  // The "Following" tab shows friends' activity among its updates.
  if (selectedTab === 'following') return none;
  if (selectedTab !== 'nearby')
    return { ...none, rsvpActivities: aggregatePulseFollowingActivities(rsvpActivities) };

  // Friends are taken out because they have their own list in yourPeople. An activity without an
  // actor id gets an empty one and so stays among the others, as long as the followed ids hold no
  // empty string.
  const others = rsvpActivities.filter(({ actorUserId = '' }) => !followedUserIds.has(actorUserId));
  const outsideActivities = aggregatePulseFollowingActivities(source.outsideRsvpActivities);
  // An event listed as outside the city is kept out of yourPeople. Without this, a friend's plan
  // elsewhere would appear twice during a trip.
  const outsideEventIds = new Set(outsideActivities.map(({ eventId }) => eventId));
  return {
    yourPeople: sections.yourPeople.filter(
      (line) => showsInterest(line) && !outsideEventIds.has(line.eventId),
    ),
    rsvpActivities: aggregatePulseFollowingActivities(others),
    outsideActivities,
  };
}

function decideFallbacks(
  { selectedTab, tabContext, composedCards }: PulseTabSource,
  view: PulseTabViewModel,
) {
  // Gives both rules the same figures: the number of cards before the tab's filter and the number
  // left after it.
  const decision = {
    networkFailed: tabContext.networkFailed,
    selectedFilter: selectedTab,
    sourceCardCount: composedCards.length,
    rankedFilteredCount: view.debug.filteredCount,
  };
  return {
    nearbyFallbackActive: shouldUsePulseNearbyFallback(decision),
    liveNowFallbackActive: shouldUsePulseLiveNowFallback(decision),
  };
}

export function selectPulseTabContent(source: PulseTabSource) {
  const { selectedTab: tab, composedCards, tabContext, sections, tabLiveClips, nowMs } = source;
  const viewModel = buildPulseTabViewModel(tab, composedCards, tabContext);
  // Worked out on every tab, not just the nearby one, because the replacement cards for an empty
  // social tab come from it too.
  const nearbyCards = filterPulseCandidatesForTab('nearby', composedCards, tabContext);
  const { nearbyFallbackActive, liveNowFallbackActive } = decideFallbacks(source, viewModel);
  const strips = selectStrips(source, nearbyCards);

  // The nearby tab puts together its own feed from sections and strips. In fallback, and on the
  // other tabs, the view model's two lists are used instead.
  const leftover =
    tab === 'nearby' && !nearbyFallbackActive
      ? selectNearbyFeedCards(source, nearbyCards, strips)
      : [...viewModel.liveAround, ...viewModel.eventCards];
  // Repeats are dropped by event id, and then everything already in a strip is removed, so no
  // event shows in both places.
  const eventCards = withoutEventsOf(
    dedupePulseCardsByEventId(selectPulseTabEventCards(tab, sections, leftover)),
    ...Object.values(strips),
  );

  // Used twice on the "Following" tab: in full among the rows, and shortened among the updates.
  const followedPosts = source.posts.filter(({ creatorId }) => source.followedUserIds.has(creatorId));
  const posts = selectPosts(source, followedPosts);
  // The activities are passed on unfiltered, so a cancellation appears here although the nearby
  // tab hides it. The event cards have already lost their repeats and the events in strips.
  const followingUpdates =
    tab === 'following'
      ? buildPulseFollowingUpdates({
          clips: tabLiveClips,
          activities: sections.yourPeople,
          posts: followedPosts,
          eventCards,
          nowMs,
        })
      : [];

  const liveClips = tab === 'live_now' ? tabLiveClips : [];
  // Has to follow the strips, posts and updates, since it counts them all. The laterTonight strip
  // counts as upcoming, so a quiet evening with only that strip isn't an empty tab.
  const tabHasResults = pulseTabHasRenderableContent({
    tab,
    liveClipCount: liveClips.length,
    heatingUpCount: strips.heatingUp.length,
    followingActivityCount: followingUpdates.length,
    followingEventCount: eventCards.length,
    postCount: posts.length,
    nowCount: strips.now.length,
    startingSoonCount: strips.startingSoon.length,
    upcomingCount: strips.laterTonight.length + strips.upcoming.length,
    leftoverCount: eventCards.length + strips.heatingUp.length,
  });

  // Depends on tabHasResults, because a social tab gets these cards only when it has nothing of
  // its own.
  const bridgeCards = selectSocialTabNearbyBridgeCards({
    tab,
    tabHasResults,
    nearbyCards: liveNowFallbackActive
      ? selectPulseLiveNowFallbackCards(nearbyCards, LIVE_AROUND_STRIP_SIZE, nowMs)
      : sortPulseCardsForFallback(nearbyCards),
  });
  // Starts from the full card list, as nearbyCards has already been narrowed to the tab's area.
  // The result is sorted before it is cut to three.
  const outsideTravelCards =
    tab === 'nearby' && tabContext.travelModeEnabled
      ? composedCards.filter((card) => !matchesPulseNearbyCity(card, tabContext.anchor))
      : [];

  return {
    ...selectActivities(source),
    viewModel,
    nearbyCards,
    strips,
    liveClips,
    followingUpdates,
    bridgeCards,
    outsideTravelCards: sortPulseCardsForFallback(outsideTravelCards).slice(0, SHORT_STRIP_SIZE),
    rows: buildPulseFeedRows(eventCards, posts, { nowMs }),
    tabHasResults,
  };
}
