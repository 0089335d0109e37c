import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { logPulseFeedDev } from '@/domain/pulse/feed/feedLog';
import { resolvePulseTabPresentation } from '@/domain/pulse/screen/presentation';
import { selectPulseTabContent } from '@/domain/pulse/screen/tabContent';
import { useLoadingWatchdog } from '@/hooks/shell/useLoadingWatchdog';
import { useMinute } from '@/hooks/shell/useMinute';

import { usePulseFeed } from '../usePulseFeed';

export type PulseTab = ReturnType<typeof usePulseTab>;

type Feed = ReturnType<typeof usePulseFeed>;

function useTabContent(feed: Feed) {
  const { selectedTab, nowMs, tabContext, composedCards, sections, posts } = feed;
  const { userMediaClips, tabLiveClips, rsvpActivities, outsideRsvpActivities, followedUserIds } = feed;
  const { language } = useAppTranslation();

  return useMemo(
    () => ({
      // The content includes translated titles, so it depends on the language.
      language,
      ...selectPulseTabContent({
        selectedTab,
        nowMs,
        tabContext,
        composedCards,
        sections,
        posts,
        userMediaClips,
        tabLiveClips,
        rsvpActivities,
        outsideRsvpActivities,
        followedUserIds,
      }),
    }),
    [
      composedCards,
      followedUserIds,
      language,
      nowMs,
      outsideRsvpActivities,
      posts,
      rsvpActivities,
      sections,
      selectedTab,
      tabContext,
      tabLiveClips,
      userMediaClips,
    ],
  );
}

export function usePulseTab() {
  const feed = usePulseFeed(useMinute(useIsFocused()));
  const content = useTabContent(feed);
  const { selectedTab: tab, hasSettledInitialSources, anchor } = feed;

  const [skeletonTimedOut, setSkeletonTimedOut] = useState(false);
  if (skeletonTimedOut && hasSettledInitialSources) setSkeletonTimedOut(false);
  useLoadingWatchdog(!hasSettledInitialSources && !skeletonTimedOut, () => setSkeletonTimedOut(true));

  const logFeed = useEffectEvent(() =>
    logPulseFeedDev({
      filter: tab,
      userCity: anchor.cityName,
      backendCityKey: anchor.backendCityKey,
      fetchedEventCount: feed.composedCards.length,
      fetchedRsvpCount: feed.activities.length,
      fetchedClipCount: feed.allLiveClips.length,
      fallbackUsed: content.viewModel.tabFallbackActive,
      renderedEventCount:
        Object.values(content.strips).flat().length +
        content.rows.filter(({ kind }) => kind === 'event').length,
      renderedRsvpCount: content.yourPeople.length + content.rsvpActivities.length,
      renderedClipCount: content.liveClips.length,
    }),
  );
  useEffect(() => {
    if (hasSettledInitialSources) logFeed();
  }, [hasSettledInitialSources, tab]);

  function refresh() {
    setSkeletonTimedOut(false);
    void feed.refresh();
  }

  const { tabHasResults } = content;
  return {
    feed,
    content,
    refresh,
    state: resolvePulseTabPresentation({ ...feed, tab, tabHasResults, skeletonTimedOut }),
  };
}
