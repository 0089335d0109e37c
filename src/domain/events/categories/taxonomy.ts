import type { MaybeText } from '@/core/text/maybeText';
import { trimToLowerCase } from '@/core/text/trim';

type TaxonomyAxis = 'interest' | 'vibe' | 'tribe' | 'scene_intent' | 'scene_category' | 'fan_passport_intent';

const SEMANTIC_CONCEPTS = [
  'nightlife',
  'live_music',
  'wellness',
  'networking',
  'family_friendly',
  'sports',
  'food_drinks',
  'low_key',
  'watch_parties',
] as const;
export type SemanticConcept = (typeof SEMANTIC_CONCEPTS)[number];

/** The ids of each concept in the app's catalogs. */
export const SEMANTIC_CONCEPT_AXIS_IDS: Record<SemanticConcept, Partial<Record<TaxonomyAxis, string>>> = {
  nightlife: {
    interest: 'nightlife',
    scene_intent: 'nightlife',
    scene_category: 'nightlife',
    fan_passport_intent: 'nightlife',
  },
  live_music: {
    interest: 'music',
    vibe: 'live-music',
    tribe: 'live-music',
    scene_intent: 'live_music',
    scene_category: 'music',
    fan_passport_intent: 'live_music',
  },
  wellness: { interest: 'wellness', vibe: 'wellness', tribe: 'wellness', scene_category: 'wellness' },
  networking: { vibe: 'networking', tribe: 'networking' },
  family_friendly: {
    vibe: 'family-friendly',
    tribe: 'family-friendly',
    scene_intent: 'family_friendly',
    fan_passport_intent: 'family_friendly',
  },
  sports: {
    interest: 'sports',
    vibe: 'sports-fan',
    tribe: 'sports-bars',
    scene_category: 'sports',
    fan_passport_intent: 'team_bars',
  },
  food_drinks: {
    interest: 'food',
    vibe: 'foodie',
    tribe: 'brunch',
    scene_category: 'food',
    fan_passport_intent: 'food_drink_specials',
  },
  low_key: { vibe: 'low-key' },
  watch_parties: { scene_intent: 'watch_parties', fan_passport_intent: 'watch_parties' },
};

const TOKEN_SEPARATORS = /[\s_-]+/g;

/** Returns the id with dashes, such as "live-music". Vibes use this form. */
export function normalizeTaxonomyToken(token: MaybeText): string {
  return trimToLowerCase(token).replace(TOKEN_SEPARATORS, '-');
}

export function toSceneStyleTaxonomyId(token: MaybeText): string {
  return trimToLowerCase(token).replace(TOKEN_SEPARATORS, '_');
}

const CONCEPTS_BY_TOKEN = new Map(
  SEMANTIC_CONCEPTS.flatMap((concept) =>
    Object.values(SEMANTIC_CONCEPT_AXIS_IDS[concept]).map(
      (id) => [normalizeTaxonomyToken(id), concept] as const,
    ),
  ),
);

export function resolveSemanticConceptFromId(id: MaybeText): SemanticConcept | null {
  return CONCEPTS_BY_TOKEN.get(normalizeTaxonomyToken(id)) ?? null;
}
