import { containsAny } from '@/core/text/words';
import { toCategoryKey } from '@/domain/events/categories/eventCategories';
import type { VenuePresentationType } from '@/domain/events/discoveryEvent';

export const BACKEND_VENUE_TYPE_KEYS = [
  'restaurant',
  'sports_bar',
  'bar',
  'nightclub',
  'music_venue',
  'sports_venue',
  'event_space',
  'cafe',
  'park',
  'theater',
  'fan_zone',
  'venue',
] as const;
export type BackendVenueType = (typeof BACKEND_VENUE_TYPE_KEYS)[number];

const VENUE_TYPE_ALIASES: Partial<Record<BackendVenueType, string[]>> = {
  restaurant: [
    'restaurant_cafe',
    'quick_service',
    'food_hall',
    'bar_restaurant',
    'taqueria',
    'seafood_restaurant',
    'steakhouse',
    'street_food',
    'food_market',
  ],
  cafe: ['bakery', 'dessert_shop'],
  sports_bar: ['soccer_bar'],
  bar: [
    'bar_pub',
    'pub',
    'biergarten',
    'beer_garden',
    'brewery',
    'cantina',
    'mezcaleria',
    'pulqueria',
    'speakeasy',
    'cocktail_bar',
    'wine_bar',
    'dive_bar',
    'listening_bar',
    'karaoke_bar',
    'rooftop_bar',
  ],
  music_venue: ['jazz_club'],
  nightclub: ['nightlife', 'club', 'dance_hall'],
  event_space: ['cultural_center', 'community_center', 'event_venue'],
  venue: [
    'sports_centre',
    'art_gallery',
    'museum',
    'coworking',
    'dance_studio',
    'cooking_school',
    'social_club',
  ],
  fan_zone: [
    'fan_festival',
    'fan_village',
    'fan_hub',
    'fan_event',
    'official_fifa_fan_zone',
    'official_fifa_fan_village',
    'official_fifa_fan_festival',
    'official_fan_program',
  ],
  sports_venue: ['arena'],
};

const VENUE_TYPES_BY_KEY = new Map(
  BACKEND_VENUE_TYPE_KEYS.flatMap((type) =>
    [type, ...(VENUE_TYPE_ALIASES[type] ?? [])].map((key) => [key, type] as const),
  ),
);

/** For keys that aren't in `VENUE_TYPES_BY_KEY`. The first matching rule wins. */
const VENUE_TYPE_FRAGMENTS: readonly [string[], BackendVenueType][] = [
  [['stadium'], 'sports_venue'],
  [['rooftop'], 'bar'],
  [['restaurant', 'food'], 'restaurant'],
  [['cafe'], 'cafe'],
  [['club'], 'nightclub'],
  [['bar', 'pub'], 'bar'],
  [['park'], 'park'],
  [['theater', 'theatre'], 'theater'],
  [['music'], 'music_venue'],
  [['fan_zone'], 'fan_zone'],
];

const PRESENTATION_TYPES: Partial<Record<BackendVenueType, VenuePresentationType>> = {
  sports_bar: 'bar',
  bar: 'bar',
  nightclub: 'club',
  sports_venue: 'stadium',
  restaurant: 'restaurant',
  cafe: 'restaurant',
};

export function resolveCanonicalVenueType(
  venueType: string | null | undefined,
): BackendVenueType | undefined {
  const key = toCategoryKey(venueType);
  return (
    VENUE_TYPES_BY_KEY.get(key) ??
    VENUE_TYPE_FRAGMENTS.find(([fragments]) => containsAny(key, fragments))?.[1]
  );
}

export function toVenuePresentationType(venueType: string | null | undefined): VenuePresentationType {
  if (toCategoryKey(venueType).includes('rooftop')) return 'rooftop';
  const canonical = resolveCanonicalVenueType(venueType);
  if (canonical) return PRESENTATION_TYPES[canonical] ?? 'other';
  return toCategoryKey(venueType).includes('arena') ? 'arena' : 'other';
}
