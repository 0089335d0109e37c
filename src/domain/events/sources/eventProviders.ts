import { trimToLowerCase } from '@/core/text/trim';
import { readString } from '@/core/values/read';

import type { DiscoveryEvent } from '../discoveryEvent';

const PROVIDER_LABELS = {
  ticketmaster: 'Ticketmaster',
  eventbrite: 'Eventbrite',
  serpapi: 'Google/SerpAPI',
  seatgeek: 'SeatGeek',
  nyc_gov: 'NYC Gov',
  city_calendar: 'City calendar',
  state_calendar: 'State calendar',
  venue: 'Venue',
  user_created: 'User created',
  watch_party: 'Watch party',
  fan_zone: 'Fan zone',
  substack: 'Substack',
  editorial_roundup: 'Editorial roundup',
  reddit_single_post: 'Reddit',
  pulse_scene: 'Pulse scene',
  manual: 'Seeded',
  unknown: 'Other',
};

const SOURCE_FAMILY_LABELS = {
  ticketmaster: 'Ticketed',
  eventbrite: 'Ticketed',
  serpapi: 'Search sourced',
  gov_official: 'Official source',
  localist: 'Local calendar',
  parks_official: 'Parks official',
  partner: 'Partner',
  local_curator: 'Local curator',
  social: 'Social source',
  community: 'Community',
  manual: 'Manual source',
  unknown: 'Other',
};

export type EventProvider = keyof typeof PROVIDER_LABELS;
export type EventSourceFamily = keyof typeof SOURCE_FAMILY_LABELS;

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

const SEARCH_SERVICE = /serpapi|google events/;
const NYC_GOVERNMENT = /nyc[. ]?gov|nyc[ _-]parks|nyc311/;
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

function sourceSignals(event: SourcedEvent): string {
  const recorded = PAYLOAD_SIGNAL_KEYS.map((key) => readString(event.sourcePayload?.[key]));
  return [event.sourceName, event.sourceType, event.sourceUrl, ...recorded, ...(event.tags ?? [])]
    .join(' ')
    .toLowerCase();
}

function matchSource<Key>(event: SourcedEvent, rules: readonly [RegExp, Key][]): Key | undefined {
  const signals = sourceSignals(event);
  return rules.find(([pattern]) => pattern.test(signals))?.[1];
}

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
