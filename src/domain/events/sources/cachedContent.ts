import {
  TICKETMASTER_CONTENT_MAX_CACHE_HOURS,
  TICKETMASTER_CONTENT_REMOVAL_SLA_HOURS,
} from '@config/imagery';

import { HOUR_MS } from '@/core/time/durations';

import type { DiscoveryEvent } from '../discoveryEvent';
import { isTicketmasterListing } from './ingestionSources';

/**
 * How long a device may show a cached Ticketmaster listing. An offline device can't learn that a listing was withdrawn.
 * So the limit for removing withdrawn listings applies to all listings, if it is shorter than the limit for caching.
 */
const TICKETMASTER_COPY_MAX_AGE_MS =
  Math.min(TICKETMASTER_CONTENT_MAX_CACHE_HOURS, TICKETMASTER_CONTENT_REMOVAL_SLA_HOURS) * HOUR_MS;

export function mayShowCachedEvent({ sourceName, sourceUrl }: DiscoveryEvent, ageMs: number): boolean {
  return ageMs <= TICKETMASTER_COPY_MAX_AGE_MS || !isTicketmasterListing(sourceName, sourceUrl);
}
