/*
 * Sorts events by where they came from, as a specific provider and as a broader family. Both
 * resolvers join the event's source fields, some payload values and its tags into one lowercase
 * text, and test it against an ordered list of patterns. If nothing matches, the provider falls
 * back to the category and then to the watch place, while the family falls back to the watch place
 * alone.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { readString } from '@/core/values/read';

import type { DiscoveryEvent } from '../discoveryEvent';

export type EventProvider =
  | 'ticketmaster'
  | 'eventbrite'
  | 'serpapi'
  | 'seatgeek'
  | 'nyc_gov'
  | 'city_calendar'
  | 'state_calendar'
  | 'venue'
  | 'user_created'
  | 'watch_party'
  | 'fan_zone'
  | 'substack'
  | 'editorial_roundup'
  | 'reddit_single_post'
  | 'pulse_scene'
  | 'manual'
  | 'unknown';

export type EventSourceFamily =
  | 'ticketmaster'
  | 'eventbrite'
  | 'serpapi'
  | 'gov_official'
  | 'localist'
  | 'parks_official'
  | 'partner'
  | 'local_curator'
  | 'social'
  | 'community'
  | 'manual'
  | 'unknown';

export const TICKETED_API_PROVIDERS: ReadonlySet<EventProvider> = new Set([
  'ticketmaster',
  'eventbrite',
  'seatgeek',
]);

type SourcedEvent = Partial<
  Pick<
    DiscoveryEvent,
    'sourceName' | 'sourceType' | 'sourceUrl' | 'sourcePayload' | 'tags' | 'category' | 'watchPlaceId'
  >
>;

const PAYLOAD_SIGNAL_KEYS = ['sourceType', 'source_type', 'seed', 'source', 'source_url'];

/**
 * These patterns are tested against lowercase text, so they must be lowercase themselves. They
 * also must not get the g flag, since a shared pattern would then remember its position between
 * tests.
 */
const SEARCH_SERVICE = /serpapi|google events/;
const NYC_GOVERNMENT = /nyc[. ]?gov|nyc[ _-]parks|nyc311/;
/**
 * The last part matches nj.gov and ny.gov but not nyc.gov, where a c stands before the dot.
 */
const STATE_CALENDAR = /state[ _-]?(calendar|events)|\.state\.|\bn[jy]\.gov/;
const CITY_CALENDAR =
  /city[ _-]?(calendar|site|events)|jerseycitynj|hobokennj|newarknj|cityof|\bparks\b.*(department|dept)|official calendar/;
const EDITORIAL_ROUNDUP = /editorial[ _-]?roundup|newsletter roundup/;
// Only match "r/" at the start of a word. Otherwise, every address with "/calendar/" in it would be a subreddit.
const REDDIT = /reddit|\br\//;
const SEEDED = /manual|seeded/;

/** The first rule that matches is used. The same applies to `SOURCE_FAMILY_RULES`. */
const PROVIDER_RULES: readonly [RegExp, EventProvider][] = [
  [/ticketmaster/, 'ticketmaster'],
  [/eventbrite/, 'eventbrite'],
  [SEARCH_SERVICE, 'serpapi'],
  [/seatgeek/, 'seatgeek'],
  [NYC_GOVERNMENT, 'nyc_gov'],
  [STATE_CALENDAR, 'state_calendar'],
  [CITY_CALENDAR, 'city_calendar'],
  [/substack/, 'substack'],
  [EDITORIAL_ROUNDUP, 'editorial_roundup'],
  [REDDIT, 'reddit_single_post'],
  [/user_created|oravine user/, 'user_created'],
  [/pulse/, 'pulse_scene'],
  [SEEDED, 'manual'],
];

/**
 * Order matters here: 'Hoboken Parks Department' also fits CITY_CALENDAR, but the parks rule comes
 * first and makes it parks_official. SeatGeek belongs to the ticketmaster family, although it is a
 * provider of its own.
 */
const SOURCE_FAMILY_RULES: readonly [RegExp, EventSourceFamily][] = [
  [/ticketmaster/, 'ticketmaster'],
  [/eventbrite/, 'eventbrite'],
  [SEARCH_SERVICE, 'serpapi'],
  [/seatgeek/, 'ticketmaster'],
  [/\blocalist\b/, 'localist'],
  [/parks|recreation|dcnr|state park/, 'parks_official'],
  [NYC_GOVERNMENT, 'gov_official'],
  [STATE_CALENDAR, 'gov_official'],
  [CITY_CALENDAR, 'gov_official'],
  [/partner|official venue|host venue/, 'partner'],
  [
    /curator|newsletter|subreddit|community board|local flyer|neighborhood picks|curated by|substack/,
    'local_curator',
  ],
  [EDITORIAL_ROUNDUP, 'local_curator'],
  [REDDIT, 'social'],
  [/insta|facebook|tiktok|\bx\.com|twitter|social/, 'social'],
  [/user_created|community|submitted|manual submission|locals only/, 'community'],
  [SEEDED, 'manual'],
];

/**
 * Missing values are joined as empty text. The spaces between the values keep the end of one from
 * forming a word with the start of the next.
 */
function sourceSignals(event: SourcedEvent): string {
  const recorded = PAYLOAD_SIGNAL_KEYS.map((key) => readString(event.sourcePayload?.[key]));
  return [event.sourceName, event.sourceType, event.sourceUrl, ...recorded, ...(event.tags ?? [])]
    .join(' ')
    .toLowerCase();
}

/**
 * Returns undefined if no rule matches, so that each resolver can apply its own fallback.
 */
function matchSource<Key>(event: SourcedEvent, rules: readonly [RegExp, Key][]): Key | undefined {
  const signals = sourceSignals(event);
  return rules.find(([pattern]) => pattern.test(signals))?.[1];
}

/**
 * The source wins over the category: a watch party whose source is Eventbrite gives 'eventbrite',
 * and only one without a matching source gives 'watch_party'.
 */
export function resolveEventProvider(event: SourcedEvent): EventProvider {
  const provider = matchSource(event, PROVIDER_RULES);
  if (provider) return provider;
  const category = trimToLowerCase(event.category);
  if (category === 'watch_party' || category === 'fan_zone') return category;
  return event.watchPlaceId ? 'venue' : 'unknown';
}

export function resolveEventSourceFamily(event: SourcedEvent): EventSourceFamily {
  return matchSource(event, SOURCE_FAMILY_RULES) ?? (event.watchPlaceId ? 'partner' : 'unknown');
}
