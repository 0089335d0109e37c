/*
 * Builds invented matchday events from lists of curated venues and fan zones. Two builders choose
 * the wording, status and timing for their kind of site, and a shared one adds the city data and
 * the fields that both have in common. The finished list is made once at load, with times relative
 * to that moment.
 */
import { HOUR_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import type { DiscoveryEvent, VenuePresentationType } from '@/domain/events/discoveryEvent';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { sanitizeRestrictedTournamentUserCopy as sanitize } from '@/domain/sports/reviewSafe/wording';
import {
  type WorldCupCuratedVenue,
  worldCupCuratedVenues2026,
  type WorldCupFanZone,
  worldCupOfficialFanZones2026,
} from '@/domain/sports/worldCup/venues';

// Invented events at the tournament's real venues, for demo personas only.

type Seed = Pick<DiscoveryEvent, 'id' | 'title' | 'description' | 'category' | 'status' | 'isFeatured'> & {
  tag: string;
  address: string;
  venueType: VenuePresentationType;
  startsInHours: number;
  hours: number;
};

/**
 * The cut comes before building, so a site that yields no event still uses up a place. The whole
 * list has at most 48 events.
 */
const SEEDS_PER_KIND = 24;
/**
 * The order decides when several types fit: a venue type that contains both "restaurant" and "bar"
 * becomes "restaurant".
 */
const VENUE_TYPES = ['stadium', 'arena', 'rooftop', 'restaurant', 'bar', 'club'] as const;
/**
 * A country code without an entry here is shown as "USA".
 */
const COUNTRY_NAMES: Record<string, string> = { MX: 'Mexico', CA: 'Canada' };

/**
 * Exported so that content derived from these events can use the same base time.
 */
export const SEEDED_AT = Date.now();

/**
 * Returns a list of one event, or an empty list if the site's city isn't supported, so that
 * flatMap drops such sites without leaving gaps.
 */
function buildSeedEvent(
  site: WorldCupCuratedVenue | WorldCupFanZone,
  { tag, address, venueType, startsInHours, hours, ...fields }: Seed,
): DiscoveryEvent[] {
  const hostCity = getSupportedCity(site.cityKey);
  if (!hostCity) return [];

  const start = SEEDED_AT + startsInHours * HOUR_MS;
  // Region, country and coordinates come from the supported city, not from the site. Events in the
  // same city therefore share one point on the map.
  const location = {
    address,
    city: sanitize(site.cityName),
    state: hostCity.region,
    country: COUNTRY_NAMES[hostCity.country] ?? 'USA',
  };
  return [
    {
      ...fields,
      source: 'world_cup_local',
      badge: fields.isFeatured ? 'featured' : 'new',
      startTime: toIso(start),
      endTime: toIso(start + hours * HOUR_MS),
      tags: ['Soccer', tag, 'Matchday', site.cityName].map(sanitize),
      image: '',
      goingCount: 0,
      maybeCount: 0,
      hereNowCount: 0,
      isBookmarked: false,
      venue: {
        id: `venue_${site.id}`,
        name: sanitize(site.venueName),
        type: venueType,
        verified: true,
        image: '',
        location: { ...location, coordinates: [hostCity.lat, hostCity.lng] },
      },
    },
  ];
}

/**
 * The index spreads the variants in a repeatable way: index 3 is featured, index 4 has the status
 * "live_now", and index 7 starts two hours after loading, from 7 % 6 + 1, and ends four hours
 * later.
 */
function buildWatchParty(venue: WorldCupCuratedVenue, index: number): DiscoveryEvent[] {
  const name = sanitize(venue.venueName);
  return buildSeedEvent(venue, {
    id: `wc_watch_${venue.id}`,
    title: `Matchday Watch at ${name}`,
    description: `${name} hosts soccer watch parties in ${sanitize(venue.cityName)}.`,
    category: 'watch_party',
    status: index % 4 === 0 ? 'live_now' : 'happening_tonight',
    isFeatured: index % 3 === 0,
    tag: 'Watch Party',
    address: venue.addressDisplay,
    venueType: VENUE_TYPES.find((type) => venue.venueType.includes(type)) ?? 'other',
    startsInHours: (index % 6) + 1,
    hours: 4,
  });
}

/**
 * Uses other cycles than the watch parties: index 6 is featured, has the status "starting_soon",
 * starts three hours after loading and ends after eight.
 */
function buildPublicViewing(zone: WorldCupFanZone, index: number): DiscoveryEvent[] {
  const area = sanitize(zone.area);
  return buildSeedEvent(zone, {
    id: `wc_zone_${zone.id}`,
    title: `Public Viewing: ${sanitize(zone.venueName)}`,
    description: `${area} public viewing spot in ${sanitize(zone.cityName)}.`,
    category: 'fan_zone',
    status: index % 4 === 0 ? 'live_now' : 'starting_soon',
    isFeatured: index % 2 === 0,
    tag: 'Public Viewing',
    address: area,
    venueType: 'stadium',
    startsInHours: (index % 5) + 2,
    hours: 5,
  });
}

/**
 * Watch parties come first. The order matters to code that takes only the first events of this
 * list, such as the pulse cards.
 */
export const worldCupMapEvents: readonly DiscoveryEvent[] = [
  ...worldCupCuratedVenues2026.slice(0, SEEDS_PER_KIND).flatMap(buildWatchParty),
  ...worldCupOfficialFanZones2026.slice(0, SEEDS_PER_KIND).flatMap(buildPublicViewing),
];

export function getWorldCupMapEventById(eventId: string): DiscoveryEvent | undefined {
  return worldCupMapEvents.find(({ id }) => id === eventId);
}
