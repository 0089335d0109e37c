/*
 * Turns a member's taste into a weight for each discovery bucket, plus the shares for matched and
 * exploratory items. Declared interests, tribes, cultures and teams add points first, and observed
 * behaviour then raises the weights further. `isOffInterestBucket` reads the final weights to
 * decide which share an item falls under, so changing any points here can move a bucket across
 * that limit.
 */
import { isPresent } from '@/core/values/lists';
import { isFiniteNumber } from '@/core/values/read';
import { resolveTribeDiscoveryBuckets } from '@/domain/profile/taste/tribeCatalog';
import type { NamedTeam } from '@/domain/sports/catalogs/proTeams';
import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';

import { DISCOVERY_BUCKET_ORDER, type DiscoveryBucket } from '../buckets';
import type { BehavioralPreferenceBoost } from '../signals/behavioralBoost';
import {
  type Categorised,
  type Labelled,
  lookUpInterest,
  type PreferredCity,
  type TasteSources,
} from './declaredTaste';
import { type FanPassportInterestProfile, resolveFanPassportInterestProfile } from './fanInterestProfile';
import { resolveSceneInterestProfile, type SceneInterestProfile } from './sceneInterestProfile';

type BucketWeights = Record<DiscoveryBucket, number>;

export interface UserDiscoveryWeights extends PreferredCity {
  bucketWeights: BucketWeights;
  interestLabels: string[];
  tribeLabels: string[];
  teamLabels: string[];
  teamCodes: string[];
  cultureLabels: string[];
  vibeLabels: string[];
  upForRandom: boolean;
  /** Multiplies the score of items for which `isOffInterestBucket` is false. */
  matchedShare: number;
  /** Multiplies the score of items for which `isOffInterestBucket` is true. */
  discoveryShare: number;
  hasPreferences: boolean;
  /**
   * `buildUserDiscoveryWeights` leaves this and the next two fields unset, and
   * `buildUserDiscoveryWeightsFromSources` fills them in.
   */
  fanPassportRanking?: FanPassportRankingInput;
  fanPassportInterest?: FanPassportInterestProfile;
  sceneInterest?: SceneInterestProfile;
}

interface WeightsInput extends PreferredCity {
  interests?: readonly Categorised[];
  tribes?: readonly (Labelled & { groupId?: string })[];
  cultures?: readonly Labelled[];
  vibes?: readonly { label: string }[];
  primaryTeam?: NamedTeam | null;
  followedTeams?: readonly NamedTeam[];
  primaryClubTeam?: NamedTeam | null;
  followedClubTeams?: readonly NamedTeam[];
  upForRandom?: boolean;
}

/**
 * Each pair of shares adds up to 1, so change both halves together.
 */
export const DISCOVERY_MATCHED_SHARE_OFF = 0.9;
export const DISCOVERY_EXPLORE_SHARE_OFF = 0.1;
export const DISCOVERY_MATCHED_SHARE_ON = 0.7;
export const DISCOVERY_EXPLORE_SHARE_ON = 0.3;

/**
 * A total divided among all interests: with four interests, each gives 10 points to its buckets.
 * Choosing more therefore spreads the points instead of adding to them. `TRIBE_POINTS` works the
 * same way.
 */
const INTEREST_POINTS = 40;
const TRIBE_POINTS = 30;
/**
 * Buckets start at 1, so up to 2 added points still count as off interest. With 20 interests each
 * gives 2, and a bucket reached by just one of them stays at 3.
 */
const OFF_INTEREST_MAX_WEIGHT = 3;

/**
 * The keys in a row are different spellings or interests that lead to the same buckets.
 */
const INTEREST_ROWS: [keys: string[], buckets: DiscoveryBucket[]][] = [
  [['sports'], ['sports_bar', 'bars_pubs', 'fan_zone', 'venue', 'team']],
  [
    ['music', 'live-events', 'live_events'],
    ['music', 'venue'],
  ],
  [['nightlife'], ['nightlife', 'bars_pubs']],
  [
    ['food', 'food-drink', 'food_drink'],
    ['food', 'bars_pubs'],
  ],
  [
    ['fitness', 'tech', 'gaming', 'fashion', 'outdoors', 'business', 'travel', 'community', 'wellness'],
    ['community', 'venue'],
  ],
  [
    ['arts-culture', 'arts_culture'],
    ['community', 'music', 'venue'],
  ],
  [['culture'], ['community']],
  [['lgbtq'], ['community', 'nightlife']],
];
/**
 * Gives every spelling its own entry. If a key appeared in two rows, the later row would replace
 * the earlier one.
 */
const INTEREST_BUCKETS = new Map(
  INTEREST_ROWS.flatMap(([keys, buckets]) => keys.map((key) => [key, buckets] as const)),
);

const labelsOf = (items: readonly { label: string }[]) => items.map(({ label }) => label).filter(Boolean);

export function buildUserDiscoveryWeights(input: WeightsInput = {}): UserDiscoveryWeights {
  // Vibes are passed on as labels only: they add no points and don't count towards
  // `hasPreferences`.
  const { interests = [], tribes = [], cultures = [], vibes = [], upForRandom = false } = input;
  const teams = [
    input.primaryTeam,
    ...(input.followedTeams ?? []),
    input.primaryClubTeam,
    ...(input.followedClubTeams ?? []),
  ].filter(isPresent);

  // prettier-ignore
  const bucketWeights: BucketWeights = {
    bars_pubs: 1, sports_bar: 1, food: 1, venue: 1, fan_zone: 1, nightlife: 1, music: 1, community: 1, team: 1, other: 1,
  };
  // Every listed bucket gets the full points, not a part of them: `sports` as the only interest
  // lifts each of its five buckets from 1 to 41.
  const add = (points: number, buckets: readonly DiscoveryBucket[]) => {
    for (const bucket of buckets) bucketWeights[bucket] += points;
  };
  // With no interests the loop doesn't run, so nothing is divided by zero. An interest that isn't
  // in the table strengthens `other`.
  for (const interest of interests)
    add(INTEREST_POINTS / interests.length, lookUpInterest(INTEREST_BUCKETS, interest) ?? ['other']);
  // Culture points are not divided, so each further culture adds its full amount.
  for (const { id, label } of cultures) {
    if (/lgbtq/i.test(`${id} ${label}`)) add(18, ['community', 'nightlife']);
    else add(4, ['community']);
  }
  // The points don't depend on the number of teams. Teams alone bring `team` to 26, `sports_bar`
  // to 19, `fan_zone` to 17 and `venue` to 9.
  if (teams.length > 0) {
    add(25, ['team']);
    add(18, ['sports_bar']);
    add(16, ['fan_zone']);
    add(8, ['venue']);
  }
  for (const tribe of tribes) add(TRIBE_POINTS / tribes.length, resolveTribeDiscoveryBuckets(tribe));

  return {
    bucketWeights,
    interestLabels: labelsOf(interests),
    tribeLabels: labelsOf(tribes),
    teamLabels: labelsOf(teams),
    teamCodes: teams.map(({ code }) => code).filter(Boolean),
    cultureLabels: labelsOf(cultures),
    vibeLabels: labelsOf(vibes),
    cityName: input.cityName,
    backendCityKey: input.backendCityKey,
    upForRandom,
    matchedShare: upForRandom ? DISCOVERY_MATCHED_SHARE_ON : DISCOVERY_MATCHED_SHARE_OFF,
    discoveryShare: upForRandom ? DISCOVERY_EXPLORE_SHARE_ON : DISCOVERY_EXPLORE_SHARE_OFF,
    hasPreferences: [interests, tribes, teams, cultures].some((list) => list.length > 0),
  };
}

export function buildUserDiscoveryWeightsFromSources(
  sources: TasteSources & { behavioralBoost?: BehavioralPreferenceBoost },
): UserDiscoveryWeights {
  const { profile, onboarding, behavioralBoost = {} } = sources;
  const fan = resolveFanPassportInterestProfile(sources);
  // The tribe's category is passed as its `groupId` for the bucket lookup. For `upForRandom`, an
  // explicit `false` in the profile beats the onboarding answer.
  const weights = buildUserDiscoveryWeights({
    interests: fan.interestClusters,
    tribes: fan.tribes.map(({ id, label, category }) => ({ id, label, groupId: category })),
    cultures: fan.cultures,
    vibes: profile?.vibes,
    primaryTeam: fan.primaryNationalTeam,
    followedTeams: fan.followedNationalTeams,
    primaryClubTeam: fan.primaryClubTeam,
    followedClubTeams: fan.followedClubTeams,
    cityName: fan.cityName,
    backendCityKey: fan.backendCityKey,
    upForRandom: profile?.upForRandom?.enabled ?? onboarding?.upForRandomEnabled,
  });
  // Runs after the declared points and can only raise a weight, since negative and non-finite
  // boosts are skipped. A boost above 2 lifts an untouched bucket over the off-interest limit.
  for (const bucket of DISCOVERY_BUCKET_ORDER) {
    const boost = behavioralBoost[bucket];
    if (isFiniteNumber(boost) && boost > 0) weights.bucketWeights[bucket] += boost;
  }
  return {
    ...weights,
    fanPassportRanking: fan.ranking,
    fanPassportInterest: fan,
    sceneInterest: resolveSceneInterestProfile(sources),
  };
}

/**
 * Onboarding answers are used only when there is neither a profile nor permission to use mock
 * data.
 */
export function shouldUseOnboardingDiscoveryPreferences(account: {
  hasProfile: boolean;
  canUseMockData: boolean;
}): boolean {
  return !account.hasProfile && !account.canUseMockData;
}

/**
 * Without preferences no bucket is off interest, so a new member's items aren't reduced to the
 * discovery share. `other` is exempt as well.
 */
export function isOffInterestBucket(bucket: DiscoveryBucket, weights: UserDiscoveryWeights): boolean {
  return (
    weights.hasPreferences && bucket !== 'other' && weights.bucketWeights[bucket] <= OFF_INTEREST_MAX_WEIGHT
  );
}

/**
 * Flattens everything to numbers: flags become 0 or 1, and weights keep one decimal. One of three
 * interests gives 1 + 40 / 3, which is shown as 14.3.
 */
export function summarizeUserDiscoveryWeights(weights: UserDiscoveryWeights): Record<string, number> {
  return {
    matchedShare: weights.matchedShare,
    discoveryShare: weights.discoveryShare,
    upForRandom: Number(weights.upForRandom),
    hasPreferences: Number(weights.hasPreferences),
    ...Object.fromEntries(
      DISCOVERY_BUCKET_ORDER.map((bucket) => [bucket, Math.round(weights.bucketWeights[bucket] * 10) / 10]),
    ),
  };
}
