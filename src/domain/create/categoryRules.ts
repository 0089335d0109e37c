import { trimToLowerCase } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';
import type { CreateEventCategory } from '@/domain/events/categories/eventCategories';

import type { CreateDraft } from './createDraft';

type CreateFieldKey =
  | 'title'
  | 'city_key'
  | 'date'
  | 'start_time'
  | 'venue_or_address'
  | 'host_city'
  | 'watch_place'
  | 'match'
  | 'team'
  | 'what_are_you_watching'
  | 'event_link'
  | 'place_id';

export type CreateCategoryRule = {
  label: string;
  suggestedSubtypes: readonly string[];
  suggestedTags: readonly string[];
  requiredFieldsGeneral: readonly CreateFieldKey[];
  optionalFieldsGeneral: readonly CreateFieldKey[];
  requiredFieldsWorldCup: readonly CreateFieldKey[];
  optionalFieldsWorldCup: readonly CreateFieldKey[];
};

export const WORLD_CUP_EVENT_SUBTYPE = 'Soccer matchday';
const WORLD_CUP_SUBTYPES = ['world cup', WORLD_CUP_EVENT_SUBTYPE.toLowerCase()];

const GENERAL_FIELDS: CreateFieldKey[] = ['title', 'city_key', 'date', 'start_time', 'venue_or_address'];
const ANY_PLACE = {
  requiredFieldsGeneral: GENERAL_FIELDS,
  optionalFieldsGeneral: ['place_id'],
  requiredFieldsWorldCup: GENERAL_FIELDS,
  optionalFieldsWorldCup: ['place_id'],
} satisfies Partial<CreateCategoryRule>;

export const CREATE_CATEGORY_RULES: Record<CreateEventCategory, CreateCategoryRule> = {
  watch_party: {
    label: 'Watch Party',
    suggestedSubtypes: [
      'sports game',
      'movie/show',
      'fight night',
      'awards show',
      'livestream',
      WORLD_CUP_EVENT_SUBTYPE,
      'other',
    ],
    suggestedTags: ['loud crowd', 'bar watch', 'rooftop', 'social', 'game day'],
    requiredFieldsGeneral: GENERAL_FIELDS,
    optionalFieldsGeneral: ['what_are_you_watching', 'team', 'event_link', 'place_id'],
    requiredFieldsWorldCup: ['title', 'city_key', 'date', 'start_time', 'host_city', 'watch_place', 'match'],
    optionalFieldsWorldCup: ['team', 'what_are_you_watching'],
  },
  nightlife: {
    ...ANY_PLACE,
    label: 'Nightlife',
    suggestedSubtypes: ['club night', 'rooftop', 'DJ set', 'bar crawl', 'after dark', 'lounge'],
    suggestedTags: ['dj set', 'after dark', 'dance', 'dressy', 'high energy'],
  },
  music: {
    ...ANY_PLACE,
    label: 'Music',
    suggestedSubtypes: ['concert', 'DJ set', 'live music', 'open mic', 'festival'],
    suggestedTags: ['live music', 'social', 'dance', 'concert', 'open mic'],
  },
  food: {
    ...ANY_PLACE,
    label: 'Food & Drink',
    suggestedSubtypes: ['brunch', 'tasting', 'popup', 'happy hour', 'food trucks', 'dinner meetup'],
    suggestedTags: ['foodie', 'casual', 'outdoor', 'tasting', 'pop-up'],
  },
  sports: {
    label: 'Sports',
    suggestedSubtypes: ['soccer', 'basketball', 'football', 'baseball', 'UFC', 'running club', 'pickup game'],
    suggestedTags: ['team spirit', 'watch party', 'social', 'community', 'pregame'],
    requiredFieldsGeneral: GENERAL_FIELDS,
    optionalFieldsGeneral: ['team', 'what_are_you_watching', 'place_id'],
    requiredFieldsWorldCup: GENERAL_FIELDS,
    optionalFieldsWorldCup: ['team', 'match', 'watch_place'],
  },
  community: {
    ...ANY_PLACE,
    label: 'Community',
    suggestedSubtypes: [
      'meetup',
      'networking',
      'fan meetup',
      'local gathering',
      'wellness',
      'family friendly',
    ],
    suggestedTags: ['family friendly', 'creative', 'local', 'meetup', 'networking'],
    optionalFieldsWorldCup: ['place_id', 'team'],
  },
  general_event: {
    ...ANY_PLACE,
    label: 'General Event',
    suggestedSubtypes: ['social', 'meetup', 'local', 'creative'],
    suggestedTags: ['social', 'meetup', 'local', 'creative', 'community'],
    optionalFieldsGeneral: ['place_id', 'what_are_you_watching'],
  },
  fan_meetup: {
    label: 'Fan Meetup',
    suggestedSubtypes: ['pregame', 'fan zone', 'supporters march', 'watch together'],
    suggestedTags: ['world cup', 'fan meetup', 'supporters', 'pregame', 'community'],
    requiredFieldsGeneral: GENERAL_FIELDS,
    optionalFieldsGeneral: ['team', 'place_id'],
    requiredFieldsWorldCup: ['title', 'city_key', 'date', 'start_time', 'host_city'],
    optionalFieldsWorldCup: ['team', 'match', 'watch_place', 'place_id'],
  },
};

type MaybeCategory = string | undefined;
type FlowMode = 'general' | 'world_cup';

export function getCreateCategoryRule(category: MaybeCategory): CreateCategoryRule {
  return CREATE_CATEGORY_RULES[isKeyOf(CREATE_CATEGORY_RULES, category) ? category : 'general_event'];
}

export function isWorldCupEventSubtype(subtype: string | undefined): boolean {
  return WORLD_CUP_SUBTYPES.includes(trimToLowerCase(subtype));
}

export function resolveDraftExplicitWorldCupContext({
  explicitWorldCupContext,
  eventSubtype,
}: Pick<CreateDraft, 'explicitWorldCupContext' | 'eventSubtype'>): boolean {
  return explicitWorldCupContext === true || isWorldCupEventSubtype(eventSubtype);
}

export function categoryShowsSubtypePicker(
  category: MaybeCategory,
): category is Exclude<CreateEventCategory, 'fan_meetup'> {
  return Boolean(category) && category !== 'fan_meetup';
}

export function categoryShowsWhatAreYouWatching(category: MaybeCategory, subtype?: string): boolean {
  return category === 'sports' || (category === 'watch_party' && !isWorldCupEventSubtype(subtype));
}

export function categoryShowsTeamField(category: MaybeCategory): boolean {
  return category === 'sports' || category === 'watch_party';
}

function categoryRequires(
  field: CreateFieldKey,
  category: MaybeCategory,
  mode: FlowMode,
  isExplicitWorldCup: boolean,
): boolean {
  return mode === 'world_cup'
    ? getCreateCategoryRule(category).requiredFieldsWorldCup.includes(field)
    : category === 'watch_party' && isExplicitWorldCup;
}

export function categoryRequiresWatchPlace(
  category: MaybeCategory,
  mode: FlowMode,
  isExplicitWorldCup = false,
): boolean {
  return categoryRequires('watch_place', category, mode, isExplicitWorldCup);
}

export function categoryRequiresMatch(
  category: MaybeCategory,
  mode: FlowMode,
  isExplicitWorldCup = false,
): boolean {
  return categoryRequires('match', category, mode, isExplicitWorldCup);
}

/** True for World Cup watch parties, which must name a listed place and a match. */
export function needsBackendLink(draft: CreateDraft): boolean {
  const isExplicit = resolveDraftExplicitWorldCupContext(draft);
  return (
    categoryRequiresWatchPlace(draft.category, 'general', isExplicit) ||
    categoryRequiresMatch(draft.category, 'general', isExplicit)
  );
}
