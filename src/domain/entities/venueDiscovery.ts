/*
 * Defines what is known about a venue and prepares it for display and comparison. Facts about the
 * venue and figures from its past events are kept apart in the details, and the helpers combine
 * them where either source will do. Tags and weekdays arrive as raw keys and are turned into
 * readable text in the app's language.
 */
import { hasTranslation, t } from '@i18n/i18n';

import { resolveFormatterLocale } from '@/core/format/dateText';
import { capitalize } from '@/core/text/words';
import { DAY_MS } from '@/core/time/durations';
import { getDateTimeFormat } from '@/core/time/formatters';
import { unique } from '@/core/values/lists';

export const VENUE_AGE_POLICIES = ['all_ages', '18_plus', '21_plus'] as const;
export type VenueAgePolicy = (typeof VENUE_AGE_POLICIES)[number];
export const VENUE_SPACE_TYPES = ['indoor', 'outdoor', 'indoor_outdoor'] as const;
export type VenueSpaceType = (typeof VENUE_SPACE_TYPES)[number];

export type VenueOperator = {
  entityId: string;
  entityType: string;
  name: string;
  relationshipType: string;
  displayLabel: string | null;
  isVerified: boolean;
};

export type VenueListSummary = Record<'id' | 'title' | 'curatorName', string>;

export type VenueDiscoveryDetails = {
  watchPlaceId: string;
  facts: {
    capacity: number | null;
    agePolicy: VenueAgePolicy | null;
    spaceType: VenueSpaceType | null;
    genreTags: string[];
    typicalSceneTags: string[];
    accessibilityTags: string[];
  };
  intelligence: {
    historicalEventCount: number;
    topEventCategories: string[];
    topVibes: string[];
    busiestDays: string[];
  };
  operators: VenueOperator[];
  lists: VenueListSummary[];
};

export type VenueFitCriteria = {
  genres: string[];
  expectedAttendance: number | null;
  agePolicy?: VenueAgePolicy;
  spaceType?: VenueSpaceType;
};

export type VenueFitResult = { score: number; evaluatedSignals: number };

const MAX_SCENE_TAGS = 8;

const TAG_TEXTS = ['create.vibes.tags', 'eventDetail.vibes', 'displayTags', 'entityProfile.venueTags'];

export function humanizeTag(tag: string): string {
  // The first group with a translation wins, so the order of `TAG_TEXTS` matters. The tag "live
  // music" is looked up as `live_music`; without a translation, `live_music` is shown with a space
  // and a capital.
  const key = TAG_TEXTS.map((group) => `${group}.${tag.replaceAll(' ', '_')}`).find(hasTranslation);
  return capitalize(key ? t(key) : tag.replaceAll('_', ' '));
}

const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];
/**
 * 7 January 2024 was a Sunday, which matches index 0 of `WEEKDAYS`.
 */
const SOME_SUNDAY = Date.UTC(2024, 0, 7);

export function formatWeekday(day: string): string {
  // Expects a lowercase English name from `WEEKDAYS`. For "wednesday", index 3 gives 10 January
  // 2024. Formatting must stay in UTC, or zones west of it would show the day before.
  const instant = SOME_SUNDAY + WEEKDAYS.indexOf(day) * DAY_MS;
  return getDateTimeFormat(resolveFormatterLocale(), { weekday: 'long', timeZone: 'UTC' }).format(instant);
}

export function listTypicalSceneTags({ facts, intelligence }: VenueDiscoveryDetails): string[] {
  // The venue's own tags come first, so the limit cuts vibes from past events before them.
  return unique([...facts.typicalSceneTags, ...intelligence.topVibes]).slice(0, MAX_SCENE_TAGS);
}

/**
 * One known signal is enough. A capacity of 0 counts as known, while scene and accessibility tags
 * don't count.
 */
export function canCompareVenue({ facts, intelligence }: VenueDiscoveryDetails): boolean {
  return (
    facts.capacity !== null ||
    facts.agePolicy !== null ||
    facts.spaceType !== null ||
    facts.genreTags.length + intelligence.topEventCategories.length > 0
  );
}
