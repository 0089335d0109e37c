import { sortByDescending } from '@/core/values/lists';
import { readEventCount } from '@/domain/events/trust/trustedCounts';
import type { CityCluster, CountryRollup } from '@/domain/map/clusters/mapClusters';
import type { CrowdLevel } from '@/domain/search/sceneFit/crowdLevel';

import {
  getPulseMapVisualState,
  type PulseIntensity,
  type PulseMapVisualState,
  type PulseStatusKey,
  type PulseVisualOptions,
} from './pulseSignals';

export type PulseRollupEntry = {
  name: string;
  eventCount: number;
  labelKey?: PulseStatusKey;
  intensity: PulseIntensity;
};

type RollupSummary = {
  eventCount: number;
  watchSpotCount: number;
  recentPulseCount: number;
  liveEventCount: number;
  activeCityCount: number;
  lastPulseAt: string | null;
  dominantVibe: string | null;
  crowdLevel: CrowdLevel | null;
  topCities: PulseRollupEntry[];
};

export type PulseRollupInput = Partial<RollupSummary> & {
  isVerified?: boolean;
  hasCuratorPicks?: boolean;
  isMatchdayRelevant?: boolean;
  isWarning?: boolean;
};

export type PulseRollup = RollupSummary &
  Omit<PulseMapVisualState, 'intensity' | 'freshness' | 'recentSignals'> & {
    strongestIntensity: PulseIntensity;
    trustLevel: 'high' | 'medium' | 'low';
  };

type AreaOptions = PulseVisualOptions & { isMatchdayRelevant?: boolean };

const MAX_ENTRIES = 5;

const VIBE_BY_CATEGORY = new Map([
  ['nightlife', 'nightlife'],
  ['music', 'live_music'],
  ['sports', 'sports'],
  ['food', 'food_drinks'],
  ['community', 'community_culture'],
  ['watch_party', 'watch_party'],
]);

const quietLabelKey = (eventCount: number) => (eventCount > 0 ? 'pulseMap.status.quiet' : undefined);

export function getPulseRollup(input: PulseRollupInput, options?: PulseVisualOptions): PulseRollup {
  const { lastPulseAt = null, dominantVibe = null, crowdLevel = null, topCities = [] } = input;
  const eventCount = readEventCount(input.eventCount);
  const recentPulseCount = readEventCount(input.recentPulseCount);
  const liveEventCount = readEventCount(input.liveEventCount);
  const isLiveNow = recentPulseCount + liveEventCount > 0;

  const visuals = getPulseMapVisualState(
    {
      recentPulseCount,
      rsvpRecent: liveEventCount,
      isLiveNow,
      lastPulseAt,
      sceneTags: dominantVibe ? [dominantVibe] : [],
      crowdLevel,
      isVerifiedVenue: input.isVerified,
      isCuratorPick: input.hasCuratorPicks,
      isMatchdayRelevant: input.isMatchdayRelevant,
      isWarning: input.isWarning,
    },
    options,
  );
  const unverifiedTrust = isLiveNow ? 'medium' : 'low';

  return {
    eventCount,
    watchSpotCount: readEventCount(input.watchSpotCount),
    recentPulseCount,
    liveEventCount,
    activeCityCount: readEventCount(input.activeCityCount),
    lastPulseAt,
    dominantVibe,
    crowdLevel,
    topCities: topCities.slice(0, MAX_ENTRIES),
    strongestIntensity: visuals.intensity,
    trustLevel: input.isVerified || input.hasCuratorPicks ? 'high' : unverifiedTrust,
    colorRole: visuals.colorRole,
    ringCount: visuals.ringCount,
    ringRadius: visuals.ringRadius,
    animationDurationMs: visuals.animationDurationMs,
    opacity: visuals.opacity,
    labelKey: visuals.intensity === 'none' ? quietLabelKey(eventCount) : visuals.labelKey,
  };
}

function toEntries(areas: readonly { name: string; eventCount: number }[]): PulseRollupEntry[] {
  const entries = areas.map((area): PulseRollupEntry => {
    const eventCount = readEventCount(area.eventCount);
    return { name: area.name, eventCount, labelKey: quietLabelKey(eventCount), intensity: 'none' };
  });
  return sortByDescending(entries, ({ eventCount }) => eventCount);
}

export function getCityPulseRollup(
  city: Pick<CityCluster, 'eventCount' | 'spotCount' | 'dominantCategory' | 'hotAreas'>,
  options: AreaOptions = {},
): PulseRollup {
  const input = {
    eventCount: city.eventCount,
    watchSpotCount: city.spotCount,
    dominantVibe: VIBE_BY_CATEGORY.get(city.dominantCategory),
    isMatchdayRelevant: options.isMatchdayRelevant,
    topCities: toEntries(city.hotAreas ?? []),
  };
  return getPulseRollup(input, options);
}

export function getCountryPulseRollup(country: CountryRollup, options: AreaOptions = {}): PulseRollup {
  const input = {
    eventCount: country.eventCount,
    watchSpotCount: country.watchSpotCount,
    isMatchdayRelevant: options.isMatchdayRelevant,
    topCities: toEntries(
      country.topCities.map(({ cityName, eventCount }) => ({ name: cityName, eventCount })),
    ),
  };
  return getPulseRollup(input, options);
}
