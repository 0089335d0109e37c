import { groupBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  type EventProvider,
  resolveEventProvider,
  TICKETED_API_PROVIDERS,
} from '@/domain/events/sources/eventProviders';

import { memoizeByObject } from '../memoizeByObject';

type ByProvider = Partial<Record<EventProvider, number>>;

export const DISCOVERY_FIRST_PAGE_SIZE = 12;
/** The largest share of the first page that a provider may have while other providers still have events. */
export const DEFAULT_PROVIDER_CAPS: ByProvider = { ticketmaster: 0.6 };

const providerOf = memoizeByObject((event: DiscoveryEvent) => resolveEventProvider(event));

interface DiversityOptions {
  firstPageSize?: number;
  enforceProviderCaps?: boolean;
  providerCaps?: ByProvider;
}

/**
 * The first page takes one event of each provider in turn. In each round, ticket sellers come last. The events after
 * the first page keep their order.
 */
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
