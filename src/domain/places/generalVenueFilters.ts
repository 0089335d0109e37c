import { isKeyOf } from '@/core/values/read';
import { toCategoryKey } from '@/domain/events/categories/eventCategories';

import { resolveCanonicalVenueType } from './venueTypes';

// prettier-ignore
export const GENERAL_VENUE_FILTER_TYPES = {
  food: ['restaurant', 'restaurant_cafe', 'cafe', 'coffee_shop', 'bakery', 'dessert_shop', 'fast_food', 'quick_service', 'quick_service_restaurant', 'food_hall', 'bar_restaurant', 'taqueria', 'seafood_restaurant', 'steakhouse', 'street_food', 'food_market'],
  bars_pubs: ['bar', 'rooftop', 'pub', 'sports_bar', 'soccer_bar', 'bar_pub', 'biergarten', 'beer_garden', 'brewery', 'lounge', 'tavern', 'cocktail_bar', 'rooftop_bar', 'nightlife', 'wine_bar', 'cantina', 'mezcaleria', 'pulqueria', 'speakeasy', 'dive_bar', 'listening_bar', 'karaoke_bar', 'bar_restaurant'],
  sports: ['sports_venue', 'sports_bar', 'soccer_bar', 'sports_centre', 'sports_center', 'gym', 'fitness', 'fitness_centre', 'fitness_center', 'fitness_studio', 'stadium', 'arena', 'sports_complex'],
  music: ['music_venue', 'jazz_club', 'concert_hall', 'listening_bar', 'live_music'],
  nightlife: ['nightlife', 'nightclub', 'club', 'dance_hall', 'bar_pub', 'lounge', 'cocktail_bar', 'rooftop_bar', 'speakeasy', 'karaoke_bar'],
  coffee: ['cafe', 'coffee_shop', 'bakery', 'dessert_shop'],
  fitness: ['gym', 'fitness', 'fitness_center', 'fitness_centre', 'fitness_studio', 'yoga_studio', 'pilates_studio', 'wellness_center', 'sports_centre', 'sports_center'],
  art: ['arts_venue', 'arts_center', 'museum', 'gallery', 'art_gallery', 'cultural_center', 'theater', 'theatre'],
  volunteering: ['volunteer_center'],
  outdoor: ['park', 'garden', 'outdoor_recreation'],
  coworking: ['coworking', 'coworking_space'],
  markets: ['food_market', 'market', 'food_hall'],
  comedy: ['comedy_club', 'theater', 'theatre'],
  classes: ['learning_center', 'dance_studio', 'cooking_school'],
  experiences: ['tourist_attraction', 'visitor_center'],
} as const;

export function isGeneralVenueMapFilter(filter: string): filter is keyof typeof GENERAL_VENUE_FILTER_TYPES {
  return isKeyOf(GENERAL_VENUE_FILTER_TYPES, filter);
}

export function generalVenueMapFilterTypes(filter: string): readonly string[] {
  return isGeneralVenueMapFilter(filter) ? GENERAL_VENUE_FILTER_TYPES[filter] : [];
}

/**
 * The category is more specific than the type, so it decides. The type counts only if the category is missing, is just
 * "venue" or agrees with the type.
 */
export function matchesGeneralVenueMapFilter(
  filter: string,
  placeCategory: string | null | undefined,
  venueType: string | null | undefined,
): boolean {
  const types = generalVenueMapFilterTypes(filter);
  const category = toCategoryKey(placeCategory);
  if (types.includes(category)) return true;
  if (!types.includes(toCategoryKey(venueType))) return false;
  if (category === '' || category === 'venue') return true;

  const canonical = resolveCanonicalVenueType(category);
  return canonical !== undefined && canonical === resolveCanonicalVenueType(venueType);
}
