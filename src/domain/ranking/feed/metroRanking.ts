/*
 * Ranks events around a chosen local area, using both how the two areas are related and how many
 * miles lie between them. The anchor is resolved first, events outside its metro are dropped, and
 * the rest are scored, sorted and counted by tier. An event from the far side of the metro has to
 * be worth the trip to stay in. Pulse items get a simpler score, which uses the same area
 * relations but no distance.
 */
import { haversineDistanceKm, KM_PER_MILE } from '@/core/geo/distance';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { readTargetCoordinates } from '@/domain/geography/location/coordinates';
import {
  type LocalArea,
  placeMatchesMetroArea,
  resolveLocalArea,
} from '@/domain/geography/markets/localAreas';
import {
  isPrimaryMarketCluster,
  isSameMarketCluster,
  isSatelliteMarketCluster,
} from '@/domain/geography/markets/marketClusters';

import { memoizeByObject } from '../memoizeByObject';

/**
 * Upper limits in miles, each inclusive: 5 miles is still 'nearby', 5.1 is 'metro' and 36 is
 * 'fallback'.
 */
export const METRO_DISTANCE_TIER_MILES = { exactNearby: 5, metroNearby: 15, extendedMetro: 35 } as const;

const TIER_POINTS = { exact_local: 400, nearby: 300, metro: 200, extended: 100, fallback: 0 };
export type MetroDistanceTier = keyof typeof TIER_POINTS;
export interface MetroScoredEvent {
  item: DiscoveryEvent;
  tier: MetroDistanceTier;
  distanceMiles: number | null;
  score: number;
  worthTheTrip: boolean;
}

type Anchor = { anchorCityKey?: string | null; anchorCityName?: string | null };

const DESTINATION_TAG = /festival|world_cup|worth_the_trip/i;
/**
 * Coordinates this close to 0, 0, about 11 metres, are treated as missing.
 */
const NULL_ISLAND_DEGREES = 0.0001;

const resolveAnchor = ({ anchorCityKey, anchorCityName }: Anchor) =>
  resolveLocalArea({ cityKey: anchorCityKey, cityName: anchorCityName });

/**
 * The argument order matters, because isFarSide holds in one direction only. The null checks stop
 * two areas that both lack a parent city or a metro from counting as related. isSameParent
 * excludes the same area, so that its points don't come on top of those for an exact match.
 */
function relateAreas(area: LocalArea, anchor: LocalArea) {
  const isSameArea = area.localAreaKey === anchor.localAreaKey;
  return {
    isSameArea,
    isSameParent: !isSameArea && anchor.parentCityKey !== null && area.parentCityKey === anchor.parentCityKey,
    isSameMetro: anchor.metroKey !== null && area.metroKey === anchor.metroKey,
    isSameCluster: isSameMarketCluster(anchor.localAreaKey, area.localAreaKey),
    /**
     * True if only the area, and not the anchor, is outside the main state of its metro. For example, New Jersey is
     * outside the main state of New York's metro.
     */
    isFarSide: isPrimaryMarketCluster(anchor.localAreaKey) && isSatelliteMarketCluster(area.localAreaKey),
  };
}

type Relation = ReturnType<typeof relateAreas> & { isInMetro: boolean };
const relationsOf = memoizeByObject((_anchor: LocalArea) => new Map<string, Relation>());

/** A feed contains only a few different areas, so this caches the result for each. */
function relateEvent(event: DiscoveryEvent, anchor: LocalArea): Relation {
  // The city key of some events is that of the whole metro. So prefer the neighbourhood or borough.
  const isInNeighborhood = event.neighborhoodKey === anchor.localAreaKey;
  const areaKey = isInNeighborhood ? event.neighborhoodKey : event.boroughKey;
  const cityKey = areaKey ?? event.cityKey;
  const cityName = event.venue.location.city;
  const relations = relationsOf(anchor);
  // Both parts are needed, since the city name also goes into resolving the area. Anything new
  // that the relation depends on has to be added to this key, or events would share a wrong
  // result.
  const key = `${cityKey ?? ''}|${cityName}`;
  const relation = relations.get(key) ?? {
    ...relateAreas(resolveLocalArea({ cityKey, cityName }), anchor),
    isInMetro: placeMatchesMetroArea({
      anchorCityKey: anchor.localAreaKey,
      placeCityKey: cityKey,
      placeCityName: cityName,
    }),
  };
  relations.set(key, relation);
  return relation;
}

/**
 * One reason is enough, and the limits are inclusive. With a trust score of 0.8, 30 people going
 * are enough but 20 are not, unless another reason holds. Missing scores count as 0.
 */
export function isWorthTheTripEvent(event: DiscoveryEvent): boolean {
  const { localnessScore = 0, trustScore = 0, goingCount, tags, vibeTags = [] } = event;
  return (
    Boolean(event.curatorPick || event.localPick) ||
    localnessScore >= 0.65 ||
    event.eventScaleBucket === 'large' ||
    goingCount >= 80 ||
    (trustScore >= 0.75 && goingCount >= 25) ||
    [...tags, ...vibeTags].some((tag) => DESTINATION_TAG.test(tag))
  );
}

function milesFrom({ lat, lng }: LocalArea, event: DiscoveryEvent): number | null {
  const venue = readTargetCoordinates(...event.venue.location.coordinates);
  if (!venue || lat === null || lng === null) return null;
  // Both coordinates have to be near zero. A venue on the equator at longitude 10 is still
  // measured.
  if (Math.max(Math.abs(venue.lat), Math.abs(venue.lng)) < NULL_ISLAND_DEGREES) return null;
  return haversineDistanceKm(venue, { lat, lng }) / KM_PER_MILE;
}

/**
 * An unknown distance gets the middle tier, so missing coordinates neither lift an event to
 * 'nearby' nor sink it to 'fallback'.
 */
function tierByDistance(miles: number | null): MetroDistanceTier {
  if (miles === null) return 'metro';
  if (miles <= METRO_DISTANCE_TIER_MILES.exactNearby) return 'nearby';
  if (miles <= METRO_DISTANCE_TIER_MILES.metroNearby) return 'metro';
  return miles <= METRO_DISTANCE_TIER_MILES.extendedMetro ? 'extended' : 'fallback';
}

/**
 * Adds points for the tier, closeness and area relations. For example, an event 10 miles away in
 * the same cluster and metro, with a localness of 0.5, no boosts and no shared parent city, gets
 * 200 + 20 + 80 + 45 + 40 = 385.
 */
export function scoreMetroDiscoveryEvent({
  event,
  anchor,
  matchdayBoost = 0,
  followedTeamBoost = 0,
}: {
  event: DiscoveryEvent;
  anchor: LocalArea;
  matchdayBoost?: number;
  followedTeamBoost?: number;
}): MetroScoredEvent {
  const { isSameArea, isSameParent, isSameMetro, isSameCluster, isFarSide } = relateEvent(event, anchor);
  const distanceMiles = milesFrom(anchor, event);
  // The same area wins over the measured distance, so an event there is 'exact_local' even without
  // coordinates.
  const tier = isSameArea ? 'exact_local' : tierByDistance(distanceMiles);
  const worthTheTrip = isFarSide && isWorthTheTripEvent(event);

  let score = TIER_POINTS[tier] + 40 * (event.localnessScore ?? 0) + matchdayBoost + followedTeamBoost;
  // Closeness is worth up to 120 points and nothing from 30 miles on. An unknown distance earns
  // none.
  if (distanceMiles !== null) score += Math.max(0, 120 - 4 * distanceMiles);
  if (isSameArea) score += 120;
  else if (isSameCluster) score += 45;
  if (isSameParent) score += 60;
  if (isSameMetro) score += 40;
  if (isFarSide) score -= 25;
  // Outweighs the 25 points taken off above, so a far-side event worth the trip gains 30 in total.
  if (worthTheTrip) score += 55;
  return { item: event, tier, distanceMiles, score, worthTheTrip };
}

export function rankMetroDiscoveryEvents(input: Anchor & { events: readonly DiscoveryEvent[] }) {
  const anchor = resolveAnchor(input);
  // The filter and the scoring get the same anchor object, so the relation found for the filter
  // can be reused. If scores are equal, the nearer event comes first, and an unknown distance
  // counts as 0 miles.
  const ranked = input.events
    .filter((event) => {
      const { isInMetro, isFarSide } = relateEvent(event, anchor);
      return isInMetro && (!isFarSide || isWorthTheTripEvent(event));
    })
    .map((event) => scoreMetroDiscoveryEvent({ event, anchor }))
    .sort((a, b) => b.score - a.score || (a.distanceMiles ?? 0) - (b.distanceMiles ?? 0));

  // Events in the 'fallback' tier are part of renderedCount but of no tier count, so the three
  // tier counts can add up to less.
  const countOf = (...tiers: MetroDistanceTier[]) => ranked.filter(({ tier }) => tiers.includes(tier)).length;
  return {
    ranked,
    counts: {
      exactAreaCount: countOf('exact_local'),
      nearbyCount: countOf('nearby'),
      metroFallbackCount: countOf('metro', 'extended'),
      renderedCount: ranked.length,
      worthTheTripCount: ranked.filter(({ worthTheTrip }) => worthTheTrip).length,
    },
  };
}

interface PulseLocalityInput extends Anchor {
  cityKey?: string | null;
  cityName?: string | null;
  neighborhood?: string | null;
  goingCount?: number | null;
  hereNowCount?: number | null;
  pulseScore?: number | null;
  localPick?: boolean;
  curatorPick?: boolean;
  onCuratedList?: boolean;
}

/**
 * Only the first rule that holds gives points, so list the rules from strongest to weakest. An
 * undefined flag counts as not holding.
 */
const firstThatHolds = (...rules: [holds: boolean | undefined, points: number][]) =>
  rules.find(([holds]) => holds)?.[1] ?? 0;

/**
 * Every part is capped, so the score can't exceed 50 + 40 + 25 + 12 = 127. For example, the same
 * cluster gives 28, 100 going and 20 present give 15 + 9, a pulse score of 60 gives 15 and a local
 * pick 8, which makes 75. The neighbourhood stands in only if there is no city name.
 */
export function scorePulseLocalityBlend(item: PulseLocalityInput): number {
  const area = resolveLocalArea({ cityKey: item.cityKey, cityName: item.cityName ?? item.neighborhood });
  const { isSameArea, isSameCluster, isSameMetro } = relateAreas(area, resolveAnchor(item));
  return (
    firstThatHolds([isSameArea, 50], [isSameCluster, 28], [isSameMetro, 12]) +
    Math.min(40, 0.15 * (item.goingCount ?? 0) + 0.45 * (item.hereNowCount ?? 0)) +
    Math.min(25, 0.25 * (item.pulseScore ?? 0)) +
    firstThatHolds([item.curatorPick, 12], [item.onCuratedList, 10], [item.localPick, 8])
  );
}

/**
 * The empty state is hidden only if the anchor belongs to a metro that has something to show
 * instead.
 */
export function shouldSuppressMetroEmptyState(
  input: Anchor & { exactAreaCount: number; metroInventoryCount: number },
): boolean {
  return (
    resolveAnchor(input).metroKey !== null && input.exactAreaCount === 0 && input.metroInventoryCount > 0
  );
}
