import { foldText } from '@/core/text/fold';
import { isKeyOf } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { isEventHappeningToday } from './quickFilters';
import { type EventFilterOptions, eventMatchesVibeFilter, eventMentions } from './vibeFilters';

export type ActiveEventFilters = {
  date?: 'today' | 'this_weekend';
  price?: 'free';
  energy?: 'chill' | 'lit';
  /** An event must match one of these categories. The same applies to the languages and the venue types. */
  interests: readonly string[];
  languages: readonly string[];
  venueTypes: readonly string[];
  /** An event must match all of these. */
  vibes?: readonly string[];
};

export const NO_ACTIVE_EVENT_FILTERS: ActiveEventFilters = {
  interests: [],
  languages: [],
  venueTypes: [],
  vibes: [],
};

const LANGUAGE_CODES = {
  english: ['en', 'eng', 'english'],
  spanish: ['es', 'spa', 'spanish', 'espanol'],
  portuguese: ['pt', 'por', 'portuguese'],
};

export const statesLanguage = ({ languageTags = [] }: DiscoveryEvent) => languageTags.length > 0;

/** Language tags have forms such as "pt_BR", "Language: ES" or "Español". */
function isHeldIn(event: DiscoveryEvent, language: string): boolean {
  if (!isKeyOf(LANGUAGE_CODES, language)) return false;
  return (event.languageTags ?? []).some((tag) => {
    const [code = ''] = foldText(tag)
      .replace(/^language[\s:_-]*/, '')
      .split(/[_-]/);
    return LANGUAGE_CODES[language].includes(code);
  });
}

function isAtVenueType({ venue: { type } }: DiscoveryEvent, venueTypes: readonly string[]): boolean {
  return venueTypes.includes(type) || (type === 'rooftop' && venueTypes.includes('bar'));
}

export function eventMatchesFilter(
  event: DiscoveryEvent,
  { date, price, energy, interests, languages, venueTypes, vibes = [] }: ActiveEventFilters,
  options: EventFilterOptions = {},
): boolean {
  const hasVibe = (vibe: string) => eventMatchesVibeFilter(event, vibe, options);
  return (
    (date !== 'today' || isEventHappeningToday(event, options.now, options.timeZone)) &&
    (date !== 'this_weekend' || hasVibe('this_weekend')) &&
    (price !== 'free' || hasVibe('free')) &&
    (energy !== 'chill' || hasVibe('low_key')) &&
    (energy !== 'lit' || eventMentions(event, 'party', 'club', 'dj', 'dance', 'nightlife')) &&
    (interests.length === 0 || interests.includes(event.category)) &&
    (languages.length === 0 || languages.some((language) => isHeldIn(event, language))) &&
    (venueTypes.length === 0 || isAtVenueType(event, venueTypes)) &&
    vibes.every(hasVibe)
  );
}

export function applyEventFilters(
  events: readonly DiscoveryEvent[],
  filters: ActiveEventFilters,
  options?: EventFilterOptions,
): DiscoveryEvent[] {
  return events.filter((event) => eventMatchesFilter(event, filters, options));
}
