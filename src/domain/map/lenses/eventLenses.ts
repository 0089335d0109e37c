/*
 * Works out which of the extended map categories an event belongs to. Each category has a rule
 * that names root categories, subtypes or both, and an event joins when either list holds its
 * value. getMapEventDiscoveryLenses resolves the root and subtype once, then tests them against
 * the rules, so an event can belong to several categories or to none.
 */
import { isOneOf } from '@/core/values/read';
import { getCanonicalEventCategory } from '@/domain/events/categories/eventCategories';
import { getRecordedEventSubtype } from '@/domain/events/categories/eventSubtypes';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

/**
 * The union type, the required keys of LENS_RULES and the order of an event's lenses follow from
 * this list; a new entry does not compile until it has a rule.
 */
export const EXTENDED_MAP_CATEGORIES = [
  'coffee',
  'fitness',
  'art',
  'family',
  'volunteering',
  'outdoor',
  'coworking',
  'markets',
  'comedy',
  'classes',
  'experiences',
  'festivals',
] as const;
export type ExtendedMapCategory = (typeof EXTENDED_MAP_CATEGORIES)[number];

const LENS_RULES: Record<ExtendedMapCategory, { roots?: string[]; subtypes?: string[] }> = {
  coffee: { subtypes: ['coffee_event'] },
  fitness: { roots: ['fitness'] },
  art: { roots: ['arts', 'art', 'culture', 'arts_culture'] },
  family: { roots: ['family'] },
  volunteering: { subtypes: ['volunteering'] },
  outdoor: { subtypes: ['guided_hike', 'family_outdoor_activity'] },
  coworking: { subtypes: ['tech_networking', 'business_networking'] },
  markets: {
    subtypes: ['food_market', 'farmers_market', 'community_market', 'pop_up_dinner', 'street_fair'],
  },
  comedy: { subtypes: ['comedy_show', 'improv_show', 'theater_performance', 'musical_theater'] },
  classes: {
    subtypes: [
      'cooking_workshop',
      'yoga_class',
      'pilates_class',
      'boxing_class',
      'coding_workshop',
      'creative_workshop',
      'dance_class',
      'kids_workshop',
    ],
  },
  experiences: { subtypes: ['guided_hike'] },
  festivals: {
    roots: ['festival'],
    subtypes: [
      'music_festival',
      'food_festival',
      'cultural_celebration',
      'cultural_festival',
      'multidisciplinary_festival',
      'street_fair',
    ],
  },
};

export function isExtendedMapCategory(value: unknown): value is ExtendedMapCategory {
  return isOneOf(value, EXTENDED_MAP_CATEGORIES);
}

export function getMapEventDiscoveryLenses(event: DiscoveryEvent): ExtendedMapCategory[] {
  const root = getCanonicalEventCategory(event) ?? event.category;
  const subtype = getRecordedEventSubtype(event)?.key;
  return EXTENDED_MAP_CATEGORIES.filter((lens) => {
    // Either list is enough, and an absent one matches nothing. The subtype 'guided_hike' gives
    // both 'outdoor' and 'experiences', in list order.
    const { roots = [], subtypes = [] } = LENS_RULES[lens];
    return roots.includes(root) || isOneOf(subtype, subtypes);
  });
}
