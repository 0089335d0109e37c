import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { buildWorldCupModeFeed, type WorldCupHub } from '@/domain/worldCup/modeFeed';
import { worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchWorldCupHub } from '@/services/worldCup/worldCupHub';

import { useWorldCupPreferences } from './useWorldCupPreferences';

const EMPTY_HUB: WorldCupHub = {
  matches: worldCupMatches2026,
  events: [],
  places: [],
  candidates: [],
  hubCacheRows: [],
  socialSignals: new Map(),
};

interface FeedOptions {
  isInView?: boolean;
}

export function useWorldCupFeed({ isInView }: FeedOptions = {}) {
  const { language } = useAppTranslation();
  const anchor = useDiscoveryCityAnchor();
  const { cityName, cityLabel } = anchor;
  const cityKey = anchor.backendCityKey ?? (anchor.cityKey || null);
  const { teams, preferences } = useWorldCupPreferences();

  const { value, isLoading, hasFailed, reload } = useScopedValue(
    anchor.hydrated ? `world-cup-hub:${cityKey}:${cityName}` : null,
    ({ isReload }) => fetchWorldCupHub({ cityKey, cityName, isReload }),
    { isPublic: true, isInView },
  );
  const held = value ?? EMPTY_HUB;
  const events = useListedEvents(held.events, isInView);
  const hub = useMemo(() => ({ ...held, events }), [held, events]);
  const feed = useMemo(
    () => buildWorldCupModeFeed({ hub, preferences, cityKey, cityName }),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the feed contains texts in the current language
    [hub, preferences, cityKey, cityName, language],
  );

  return {
    feed,
    hub,
    teams,
    preferences,
    cityKey,
    cityLabel,
    isLoading: value === undefined && (isLoading || !anchor.hydrated),
    isUnavailable: value === undefined && hasFailed,
    isOutdated: value !== undefined && hasFailed,
    refresh: reload,
  };
}

export type WorldCupFeedState = ReturnType<typeof useWorldCupFeed>;
