import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { trimToNull } from '@/core/text/trim';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import { buildPulseHighlightFallbackSections } from '@/domain/pulse/highlights/fallbackSections';
import {
  buildPulseHighlightFollowingContext,
  filterPulseHighlightSurfaceClips,
  type PulseHighlightSurfaceTabId,
} from '@/domain/pulse/highlights/surfaceTabs';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { fetchPulseHighlightSurfaceData } from '@/services/pulse/highlightSurface';
import {
  buildContentLiveHighlightsScope,
  useContentSurfaceLiveHighlightsStore,
} from '@/stores/pulse/useContentSurfaceLiveHighlightsStore';

type FinishedLoad = { scopeKey: string; eventCards: PulseCard[]; liveSessionsAvailable: boolean };

const NONE: never[] = [];

/** The clips behind the highlights list and the live list. A failed load keeps what the scope already had. */
export function usePulseHighlightSurface() {
  const city = useDiscoveryCityAnchor();
  const discoveryWeights = usePersonalizedDiscoveryWeights(city);
  const userId = useAuthSessionStore(resolveAuthSessionUserIdFromStore);
  const { follows } = useUserFollows();
  const { primaryTeamCode, followedTeamCodes } = useMatchday();

  const { cityName, hydrated } = city;
  const cityKey = trimToNull(city.backendCityKey) ?? city.cityKey;
  const scopeKey = buildContentLiveHighlightsScope({ userId, cityKey });
  const clips = useContentSurfaceLiveHighlightsStore((shared) =>
    shared.scopeKey === scopeKey ? shared.clips : NONE,
  );
  const [lastLoad, setLastLoad] = useState<FinishedLoad | null>(null);
  const requests = useRef({ latest: 0 });

  const refresh = useCallback(async () => {
    if (!hydrated) return;
    const request = ++requests.current.latest;
    const data = await fetchPulseHighlightSurfaceData({ cityKey, cityName, discoveryWeights }).catch(
      () => null,
    );
    if (request !== requests.current.latest) return;
    if (data?.clipsAvailable) useContentSurfaceLiveHighlightsStore.getState().setClips(data.clips, scopeKey);
    setLastLoad((held) => ({
      scopeKey,
      eventCards: data?.eventCards ?? (held?.scopeKey === scopeKey ? held.eventCards : NONE),
      liveSessionsAvailable: data?.liveSessionsAvailable ?? false,
    }));
  }, [cityKey, cityName, discoveryWeights, hydrated, scopeKey]);

  useEffect(() => {
    const counter = requests.current;
    void refresh();
    return () => {
      counter.latest += 1;
    };
  }, [refresh]);

  const load = lastLoad?.scopeKey === scopeKey ? lastLoad : null;
  const eventCards = load?.eventCards ?? NONE;
  const selection = useMemo(() => {
    const anchor = { backendCityKey: cityKey, cityName };
    const context = {
      anchor,
      teams: { primaryTeamCode, followedTeamCodes },
      following: buildPulseHighlightFollowingContext(follows),
    };
    return {
      anchor,
      filterForTab: (tab: PulseHighlightSurfaceTabId) =>
        filterPulseHighlightSurfaceClips(clips, tab, context),
      fallbackSections: buildPulseHighlightFallbackSections({ ...context, clips, eventCards }),
    };
  }, [cityKey, cityName, clips, eventCards, followedTeamCodes, follows, primaryTeamCode]);

  const hasLoaded = load !== null || clips.length > 0;
  return {
    ...selection,
    clips,
    eventCards,
    hasLoaded,
    isLoading: !hasLoaded,
    hasAnyContent: clips.length + eventCards.length > 0,
    liveSessionsUnavailable: load?.liveSessionsAvailable === false,
    refresh,
  };
}
