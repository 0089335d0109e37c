import { useMemo } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { trimToNull } from '@/core/text/trim';
import { buildPulseHighlightFallbackSections } from '@/domain/pulse/highlights/fallbackSections';
import {
  buildPulseHighlightFollowingContext,
  filterPulseHighlightSurfaceClips,
  pulseHighlightSurfaceHasAnyContent,
  type PulseHighlightSurfaceTabId,
} from '@/domain/pulse/highlights/surfaceTabs';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { fetchPulseHighlightSurfaceData } from '@/services/pulse/highlightSurface';
import {
  buildContentLiveHighlightsScope,
  useContentSurfaceLiveHighlightsStore,
} from '@/stores/pulse/useContentSurfaceLiveHighlightsStore';

const NONE: never[] = [];
const RELOAD_ON = [subscribeToForegroundReturn];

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

  const read = useScopedRead(
    hydrated ? JSON.stringify([scopeKey, cityName, discoveryWeights]) : null,
    async ({ isWanted }) => {
      const data = await fetchPulseHighlightSurfaceData(userId, {
        cityKey,
        cityName,
        discoveryWeights,
      }).catch(() => null);
      if (!data?.clipsAvailable) return { ok: false, error: 'unavailable' } as const;

      if (isWanted()) useContentSurfaceLiveHighlightsStore.getState().setClips(data.clips, scopeKey);
      return { ok: true, data } as const;
    },
    { reloadOn: RELOAD_ON },
  );
  useRetryWhileFailed(read.data?.isIncomplete === true, read.reload);
  const eventCards = read.data?.eventCards ?? NONE;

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

  const hasFailed = read.error !== undefined;
  const hasLoaded = read.data !== undefined || hasFailed || clips.length > 0;

  return {
    ...selection,
    clips,
    eventCards,
    hasLoaded,
    hasFailed,
    isLoading: !hasLoaded,
    isReading: read.isLoading,
    hasAnyContent: pulseHighlightSurfaceHasAnyContent(clips, eventCards, selection.fallbackSections),
    liveSessionsUnavailable: hasFailed || read.data?.liveSessionsAvailable === false,
    refresh: read.reload,
  };
}
