/*
 * Prepares approved watch-party venues for the list of places. Built-in candidates are added to
 * those the caller supplies, the region filter is applied to both, and each candidate can then be
 * turned into the same kind of row as an ordinary place.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { uniqueBy } from '@/core/values/lists';
import { placeMatchesRegion } from '@/domain/geography/scope/regionMatching';
import type { WatchPlace } from '@/domain/places/watchPlace';

/** A venue where people can watch matches. Reviewers have approved it, but it has no page yet. */
export interface WatchPartyCandidate {
  id: string;
  venueName: string;
  address: string;
  cityName: string;
  cityKey: string;
  lat: number | null;
  lng: number | null;
  venueType: string | null;
  /** A reviewer's comment. */
  caption: string | null;
}

/** These are listed even if the backend has no candidates. */
const MATCHDAY_WATCH_PARTY_SEED_CANDIDATES: readonly WatchPartyCandidate[] = [
  {
    id: 'seed-pacific-beach-sports-bar',
    venueName: 'Crystal Pier Sports Bar',
    address: '780 Garnet Avenue, San Diego, CA 92109',
    cityName: 'San Diego',
    cityKey: 'san-diego',
    lat: 32.7969,
    lng: -117.2553,
    venueType: 'sports_bar',
    caption: 'Every match on a dozen screens, a block from the beach.',
  },
  {
    id: 'seed-santa-monica-public-viewing',
    venueName: 'Santa Monica Pier',
    address: '200 Santa Monica Pier, Santa Monica, CA 90401',
    cityName: 'Los Angeles',
    cityKey: 'los-angeles',
    lat: 34.0083,
    lng: -118.4987,
    venueType: 'fan_zone',
    caption: 'A free public viewing on the pier’s deck.',
  },
];

/**
 * A missing or blank region lets every candidate through. Otherwise both the city's key and its
 * name are handed to the region match.
 */
export function isCandidateInRegion(
  { cityKey, cityName }: WatchPartyCandidate,
  regionKey: MaybeText,
): boolean {
  if (!regionKey?.trim()) return true;
  return placeMatchesRegion({ cityKey, cityName, regionBackendCityKey: regionKey });
}

export function withSeedCandidates(
  candidates: readonly WatchPartyCandidate[],
  regionKey: MaybeText,
): WatchPartyCandidate[] {
  // The lists are merged by id, so an id that occurs in both is listed once. Filtering comes last
  // and covers the built-in candidates too: they appear only in regions that match their city, or
  // when no region is set.
  return uniqueBy([...candidates, ...MATCHDAY_WATCH_PARTY_SEED_CANDIDATES], ({ id }) => id).filter(
    (candidate) => isCandidateInRegion(candidate, regionKey),
  );
}

/**
 * The prefix sets these rows apart from real places, so a row's id isn't the candidate's id:
 * "seed-santa-monica-public-viewing" becomes "candidate-seed-santa-monica-public-viewing". A
 * candidate without a venue type is shown as a sports bar. The row is marked as verified because
 * candidates have already been approved.
 */
export function watchPartyCandidateToBrowseRow(candidate: WatchPartyCandidate): WatchPlace {
  const { id, venueName, address, caption, cityName, cityKey, lat, lng, venueType } = candidate;
  return {
    id: `candidate-${id}`,
    name: venueName,
    cityName,
    cityKey,
    venueType: venueType ?? 'sports_bar',
    addressDisplay: address,
    lat,
    lng,
    spotDescription: caption,
    verification: 'verified',
  };
}
