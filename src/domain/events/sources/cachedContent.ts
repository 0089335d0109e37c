import {
  TICKETMASTER_CONTENT_MAX_CACHE_HOURS,
  TICKETMASTER_CONTENT_REMOVAL_SLA_HOURS,
} from '@config/imagery';

import { HOUR_MS } from '@/core/time/durations';

import type { DiscoveryEvent } from '../discoveryEvent';
import { isTicketmasterListing } from './ingestionSources';

/**
 * How long a device may show a cached Ticketmaster listing: the shorter of the limits for caching a listing and for
 * removing a withdrawn one. The second limit counts too, because an offline device can't learn of a withdrawal.
 */
const TICKETMASTER_COPY_MAX_AGE_MS =
  Math.min(TICKETMASTER_CONTENT_MAX_CACHE_HOURS, TICKETMASTER_CONTENT_REMOVAL_SLA_HOURS) * HOUR_MS;

export function mayShowCachedEvent({ sourceName, sourceUrl }: DiscoveryEvent, ageMs: number): boolean {
  return ageMs <= TICKETMASTER_COPY_MAX_AGE_MS || !isTicketmasterListing(sourceName, sourceUrl);
}
