import { useEffect, useMemo, useState } from 'react';

import { mapPublicWatchEventRowToEvent } from '@/domain/events/mapping/mapEventRows';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { isRsvpPulseActivityType } from '@/domain/pulse/activity/activityTypes';
import { partitionRsvpActivitiesByTravelCity } from '@/domain/pulse/activity/grounding';
import { mapDiscoveryEventToPulseCard } from '@/domain/pulse/cards/discoveryCard';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import {
  applyExternalSocialSignalsToPulseCards,
  composePulseFeed,
  enrichPulseCardsWithLiveSessions,
  markPulseCardsOnCuratedLists,
} from '@/domain/pulse/feed/cardEnrichment';
import { logPulseFeedSnapshot, logPulseLiveAudit } from '@/domain/pulse/feed/feedLog';
import {
  buildTabScope,
  leadWithPending,
  mergeFeedClips,
  selectTabActivities,
  selectTabLiveClips,
} from '@/domain/pulse/feed/tabLists';
import { mapStoryClipRowToPulseLiveClip } from '@/domain/pulse/pools/storyClipRow';
import { filterPulsePostsForNearbyCity } from '@/domain/pulse/postContext';
import type { PulseTabKey } from '@/domain/pulse/pulseTabs';
import { collectPulseFollowingEventIds, showsInterest } from '@/domain/pulse/selection/followingRules';
import { buildPulseProductSections } from '@/domain/pulse/selection/productSections';
import {
  buildHeatingProofFromActivities,
  stampPulseCardsWithTrendingVelocity,
} from '@/domain/pulse/selection/risingEvidence';
import {
  buildPulseRankContext,
  filterPulseCandidatesForTab,
  type PulseTabContext,
} from '@/domain/pulse/selection/tabFilter';
import { personalizeDiscoveryPulseCards } from '@/domain/ranking/scores/memberScore';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import type { PulseSectionName } from '@/services/pulse/feedSections';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useFollowingSceneFeedStore } from '@/stores/pulse/useFollowingSceneFeedStore';
import { usePulseOptimisticHighlightStore } from '@/stores/pulse/usePulseOptimisticHighlightStore';

import { usePulseFeedData } from './usePulseFeedData';

type Source = ReturnType<typeof usePulseFeedData>;

/** Without the counts, because Pulse counts again at each load. */
function toCardFacts(row: WatchEventRow): Partial<PulseCard> | null {
  const event = mapPublicWatchEventRowToEvent(row);
  if (!event) return null;
  const { goingCount, interestedCount, hereNowCount, ...facts } = mapDiscoveryEventToPulseCard(event);
  return facts;
}

/** The sections that must load before a tab can count as complete or empty. */
const SECTIONS_NEEDED: Partial<Record<PulseTabKey, PulseSectionName[]>> = {
  nearby: ['activity', 'highlights', 'posts'],
  live_now: ['live'],
  trending: ['activity'],
  following: ['activity', 'highlights', 'posts'],
};

function useClips({ data }: Source, nowMs: number) {
  const { liveSessions, highlightClips, userMediaClips: loadedMedia } = data;
  const justPublished = usePulseOptimisticHighlightStore((state) => state.clips);
  const sceneRow = useFollowingSceneFeedStore((state) => state.optimisticRow);
  return useMemo(() => {
    const scene = sceneRow && mapStoryClipRowToPulseLiveClip(sceneRow);
    const userMediaClips = leadWithPending(scene ? [scene] : [], loadedMedia);
    return {
      userMediaClips,
      allLiveClips: mergeFeedClips(
        justPublished,
        [...liveSessions, ...highlightClips, ...userMediaClips],
        nowMs,
      ),
    };
  }, [highlightClips, justPublished, liveSessions, loadedMedia, nowMs, sceneRow]);
}

function useCards(
  { data, anchor, weights }: Source,
  clips: ReturnType<typeof useClips>['allLiveClips'],
  nowMs: number,
) {
  const { activities, externalSocialSignals, curatedListEventIds } = data;
  const cards = useListedEvents(data.cards, true, toCardFacts);
  const backendCards = useMemo(() => personalizeDiscoveryPulseCards(cards, weights).items, [cards, weights]);
  const managedEvents = useCreateEventsStore((state) => state.events);
  return useMemo(() => {
    const heatingProofByEventId = buildHeatingProofFromActivities(activities, nowMs);
    const composed = composePulseFeed({ backendCards, managedEvents, anchor });
    const live = enrichPulseCardsWithLiveSessions(composed, clips, nowMs);
    const marked = markPulseCardsOnCuratedLists(
      applyExternalSocialSignalsToPulseCards(live, externalSocialSignals),
      curatedListEventIds,
    );
    return {
      backendCards,
      heatingProofByEventId,
      composedCards: stampPulseCardsWithTrendingVelocity(marked, heatingProofByEventId, nowMs),
    };
  }, [
    activities,
    anchor,
    backendCards,
    clips,
    curatedListEventIds,
    externalSocialSignals,
    managedEvents,
    nowMs,
  ]);
}

function useSelection(
  { data, anchor, subjects, weights }: Source,
  cards: ReturnType<typeof useCards>,
  nowMs: number,
) {
  const { activities, error } = data;
  const onboardingCityKey = useOnboardingStore(({ state }) => state.cityKey);
  const onboardingCityName = useOnboardingStore(({ state }) => state.cityName);
  return useMemo(() => {
    const { composedCards, heatingProofByEventId } = cards;
    const { backendCityKey, cityName, travelModeDiscoveryActive: travelModeEnabled } = anchor;
    const tabContext: PulseTabContext = {
      anchor: { backendCityKey, cityName },
      travelModeEnabled,
      travelCity: travelModeEnabled ? cityName : undefined,
      nowMs,
      followingEventIds: collectPulseFollowingEventIds({
        activities,
        eventCards: composedCards,
        subjects,
        nowMs,
      }),
      networkFailed: error !== null,
      onboardingCityKey,
      onboardingCityName,
    };
    const sections = buildPulseProductSections({
      eventCards: filterPulseCandidatesForTab('nearby', composedCards, tabContext),
      activities,
      followingSubjects: subjects,
      nowMs,
      heatingProofByEventId,
      rankContext: { ...buildPulseRankContext(tabContext), weights },
    });
    return { tabContext, sections };
  }, [activities, anchor, cards, error, nowMs, onboardingCityKey, onboardingCityName, subjects, weights]);
}

export function usePulseFeed(clockMs = 0) {
  const source = usePulseFeedData();
  const { data, anchor, userId, weights, subjects, refresh } = source;
  const { activities, posts: loadedPosts, liveFreshness, sourceStatus, hasSettledInitialSources } = data;
  const [selectedTab, setSelectedTab] = useState<PulseTabKey>('nearby');
  // `clockMs` changes only once a minute, so use the load time if it is later. Otherwise, a heartbeat or RSVP that has
  // just arrived would be in the future.
  const nowMs = Math.max(clockMs, data.loadedAt);

  const clips = useClips(source, nowMs);
  const cards = useCards(source, clips.allLiveClips, nowMs);
  const { tabContext, sections } = useSelection(source, cards, nowMs);
  const { allLiveClips } = clips;
  const { composedCards } = cards;
  const followedUserIds = subjects.userIds;

  const lists = useMemo(() => {
    const scope = buildTabScope(selectedTab, composedCards, tabContext);
    const { local, outside } = partitionRsvpActivitiesByTravelCity(
      activities.filter(showsInterest),
      tabContext.travelModeEnabled ? tabContext.anchor : {},
    );
    return {
      tabLiveClips: selectTabLiveClips(allLiveClips, scope, { userId, followedUserIds, weights }),
      rsvpActivities: selectTabActivities(
        local.filter(({ activityType }) => isRsvpPulseActivityType(activityType)),
        scope,
      ),
      outsideRsvpActivities: outside,
      posts: filterPulsePostsForNearbyCity(loadedPosts, tabContext.anchor, tabContext.nowMs),
    };
  }, [
    activities,
    allLiveClips,
    composedCards,
    followedUserIds,
    loadedPosts,
    selectedTab,
    tabContext,
    userId,
    weights,
  ]);

  useEffect(() => {
    if (!hasSettledInitialSources) return;
    logPulseFeedSnapshot({
      sourceStatus,
      cards: composedCards.length,
      clips: allLiveClips.length,
      activities: activities.length,
    });
    logPulseLiveAudit(allLiveClips, composedCards, liveFreshness);
  }, [activities, allLiveClips, composedCards, hasSettledInitialSources, liveFreshness, sourceStatus]);

  const secondaryError =
    SECTIONS_NEEDED[selectedTab]?.map((name) => data.sectionErrors[name]).find(Boolean) ?? null;
  return {
    ...data,
    ...clips,
    ...cards,
    ...lists,
    selectedTab,
    setSelectedTab,
    anchor,
    nowMs,
    tabContext,
    sections,
    followedUserIds,
    secondaryError,
    refresh,
  };
}
