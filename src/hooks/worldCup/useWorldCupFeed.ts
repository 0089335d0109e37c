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
  /** If given, the feed is read only while this is true. */
  isInView?: boolean;
}

/** The tournament's data for the member's city, and the lists made from it, ranked for the member. */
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
    /** Nothing to show yet. */
    isLoading: value === undefined && (isLoading || !anchor.hydrated),
    /** Nothing to show, because loading failed. */
    isUnavailable: value === undefined && hasFailed,
    /** The shown data is from an earlier read. */
    isOutdated: value !== undefined && hasFailed,
    refresh: reload,
  };
}

export type WorldCupFeedState = ReturnType<typeof useWorldCupFeed>;
