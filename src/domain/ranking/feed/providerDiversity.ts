import { groupBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  type EventProvider,
  resolveEventProvider,
  TICKETED_API_PROVIDERS,
} from '@/domain/events/sources/eventProviders';
import { getMarketAreaByKey } from '@/domain/geography/markets/marketAreas';
import { NYC_NJ_METRO_KEY } from '@/domain/geography/supportedCities';

import { derivedOnce } from '../derivedOnce';

type ByProvider = Partial<Record<EventProvider, number>>;

export const DISCOVERY_FIRST_PAGE_SIZE = 12;
/** The largest share of the first page that a provider may hold while others still have events. */
export const DEFAULT_PROVIDER_CAPS: ByProvider = { ticketmaster: 0.6 };

const SOURCE_LOG_KEYS = [
  'ticketmaster',
  'eventbrite',
  'serpapi',
  'civic',
  'partner_venue',
  'user_created',
  'watch_party',
  'fan_zone',
  'substack',
  'editorial_roundup',
  'reddit_single_post',
];
const LOG_KEYS: Partial<Record<EventProvider, string>> = {
  nyc_gov: 'civic',
  city_calendar: 'civic',
  state_calendar: 'civic',
  venue: 'partner_venue',
};
const EXPECTED_PROVIDERS: readonly EventProvider[] = [
  'ticketmaster',
  'eventbrite',
  'serpapi',
  'city_calendar',
  'venue',
  'watch_party',
  'user_created',
];
const STAGES = ['raw', 'normalized', 'ranked', 'rendered'] as const;
type Stage = (typeof STAGES)[number];

const providerOf = derivedOnce((event: DiscoveryEvent) => resolveEventProvider(event));

interface DiversityOptions {
  firstPageSize?: number;
  enforceProviderCaps?: boolean;
  providerCaps?: ByProvider;
}

/** Providers take turns on the first page, ticket sellers last; the other events keep their order. */
export function applyDiscoverySourceDiversity(
  events: readonly DiscoveryEvent[],
  {
    firstPageSize = DISCOVERY_FIRST_PAGE_SIZE,
    enforceProviderCaps = true,
    providerCaps = DEFAULT_PROVIDER_CAPS,
  }: DiversityOptions = {},
): DiscoveryEvent[] {
  const pageSize = Math.min(Math.max(1, firstPageSize), events.length);
  const queues = [...groupBy(events, providerOf)]
    .sort(([a], [b]) => Number(TICKETED_API_PROVIDERS.has(a)) - Number(TICKETED_API_PROVIDERS.has(b)))
    .map(([provider, waiting]) => {
      const share = enforceProviderCaps ? providerCaps[provider] : undefined;
      return {
        waiting,
        placesLeft: share && share < 1 ? Math.max(1, Math.ceil(pageSize * share)) : Infinity,
      };
    });

  const picked = new Set<DiscoveryEvent>();
  let sizeBeforePass = -1;
  while (picked.size > sizeBeforePass) {
    sizeBeforePass = picked.size;
    for (const queue of queues) {
      const mustYield =
        queue.placesLeft <= 0 && queues.some((other) => other !== queue && other.waiting.length > 0);
      const event = picked.size < pageSize && !mustYield ? queue.waiting.shift() : undefined;
      if (!event) continue;
      picked.add(event);
      queue.placesLeft -= 1;
    }
  }
  return [...picked, ...events.filter((event) => !picked.has(event))];
}

export function countEventsByProvider(events: readonly DiscoveryEvent[]): Map<EventProvider, number> {
  return new Map([...groupBy(events, providerOf)].map(([provider, own]) => [provider, own.length]));
}

export function providerLogKey(provider: EventProvider): string {
  return LOG_KEYS[provider] ?? provider;
}

/** How many events of each provider were left after each stage of a load. */
export function buildEventsDiscoverySourceLog(
  lists: Record<Exclude<Stage, 'ranked'>, readonly DiscoveryEvent[]> & { ranked?: readonly DiscoveryEvent[] },
): Record<string, Record<Stage, number>> {
  const noEvents = () => ({ raw: 0, normalized: 0, ranked: 0, rendered: 0 });
  const log = Object.fromEntries(SOURCE_LOG_KEYS.map((key) => [key, noEvents()]));
  for (const stage of STAGES) {
    for (const [provider, count] of countEventsByProvider(lists[stage] ?? lists.normalized)) {
      const counts = (log[providerLogKey(provider)] ??= noEvents());
      counts[stage] += count;
    }
  }
  return log;
}

export function getExpectedProvidersForCity(cityKey: string | null | undefined): readonly EventProvider[] {
  const metroKey = getMarketAreaByKey(cityKey)?.metroKey ?? cityKey?.trim();
  return metroKey === NYC_NJ_METRO_KEY
    ? [...EXPECTED_PROVIDERS, 'nyc_gov', 'state_calendar', 'fan_zone']
    : EXPECTED_PROVIDERS;
}
