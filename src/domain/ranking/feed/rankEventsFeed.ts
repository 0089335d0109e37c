import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { CityReference } from '@/domain/geography/cityTypes';
import { resolveSelectedAreaKey } from '@/domain/geography/markets/localAreas';
import type { FollowSubject } from '@/domain/social/followItem';

import {
  buildEntityFollowBoostMap,
  buildNegativeFeedbackMap,
  buildPreferenceProfileBoostMap,
  buildTrendSignalBoostMap,
  type EventBoostMap,
} from '../signals/boostMaps';
import type { UserPreferenceProfile } from '../signals/preferenceProfile';
import {
  type CityTrendingSignal,
  type EventSocialSignal,
  eventSocialSignalsToBoostMap,
} from '../signals/socialSignals';
import { isSportSwitchedOff } from '../taste/sportChoices';
import { rankMetroDiscoveryEvents } from './metroRanking';
import {
  ownAreaFirst,
  type PersonalizedRankOptions,
  type PersonalizedRankResult,
  rankPersonalizedEvents,
  scoreParts,
} from './personalizedRanking';
import { applyDiscoverySourceDiversity, DISCOVERY_FIRST_PAGE_SIZE } from './providerDiversity';

/** A signal is missing if its read failed or took too long. Guests have only `social` and `trending`. */
export interface FeedSignals {
  social?: readonly EventSocialSignal[];
  trending?: readonly CityTrendingSignal[];
  preferenceProfile?: UserPreferenceProfile;
  follows?: readonly FollowSubject[];
  dismissedKeys?: ReadonlySet<string>;
}

export interface FeedRankOptions extends Pick<
  PersonalizedRankOptions,
  'weights' | 'seed' | 'seenEventIds' | 'now' | 'originCoordinates' | 'travelModeDiscoveryActive'
> {
  signals?: FeedSignals;
  /** The chosen city or area. Absent for a feed around a point. */
  anchor?: CityReference;
  isFirstPage?: boolean;
}

/** Scales metro scores, which can be several hundred, to match the scores for a member's interests. */
const LOCALITY_WEIGHT = 0.1;
/**
 * Only the best events are mixed by provider. Otherwise, a weak event could move to the top just because it is the only
 * one of its provider.
 */
const DIVERSITY_POOL_SIZE = 3 * DISCOVERY_FIRST_PAGE_SIZE;

/** Prefers nearby events only if the member chose an area within a metro. A whole metro includes everything. */
function narrowToArea(
  events: readonly DiscoveryEvent[],
  anchor?: CityReference,
): { events: readonly DiscoveryEvent[]; locality?: EventBoostMap } {
  if (!anchor || !resolveSelectedAreaKey(anchor)) return { events };

  const { ranked } = rankMetroDiscoveryEvents({
    events,
    anchorCityKey: anchor.cityKey,
    anchorCityName: anchor.cityName,
  });
  // If nothing is near, events from the far side of the metro are better than an empty feed.
  if (ranked.length === 0) return { events };
  return {
    events: ranked.map(({ item }) => item),
    locality: new Map(ranked.map(({ item, score }) => [item.id, LOCALITY_WEIGHT * score])),
  };
}

export type FeedRankResult = PersonalizedRankResult & {
  explain: (event: DiscoveryEvent) => ReturnType<typeof scoreParts>;
};

export function rankEventsFeed(
  page: readonly DiscoveryEvent[],
  { signals = {}, anchor, isFirstPage = true, ...options }: FeedRankOptions,
): FeedRankResult {
  const sports = options.weights.fanPassportRanking?.sportPreferences;
  const wanted = page.filter((event) => !isSportSwitchedOff(event, sports, 'showEvents'));
  const { events, locality } = narrowToArea(wanted, anchor);
  const { social, trending, preferenceProfile, follows, dismissedKeys } = signals;
  const ranking: PersonalizedRankOptions = {
    ...options,
    anchorCityKey: anchor?.cityKey,
    anchorCityName: anchor?.cityName,
    boosts: {
      locality,
      social: social && eventSocialSignalsToBoostMap(social),
      trend: trending && buildTrendSignalBoostMap(events, trending),
      preference: preferenceProfile && buildPreferenceProfileBoostMap(events, preferenceProfile),
      follow: follows && buildEntityFollowBoostMap(events, follows),
      negativeFeedback: dismissedKeys && buildNegativeFeedbackMap(events, dismissedKeys),
    },
  };
  const result = rankPersonalizedEvents(events, ranking);
  const top = result.items.slice(0, DIVERSITY_POOL_SIZE);
  const items = isFirstPage
    ? [...applyDiscoverySourceDiversity(top), ...result.items.slice(DIVERSITY_POOL_SIZE)]
    : result.items;
  return {
    ...result,
    items: ownAreaFirst(items, anchor && resolveSelectedAreaKey(anchor)),
    explain: (event) => scoreParts(event, ranking),
  };
}
