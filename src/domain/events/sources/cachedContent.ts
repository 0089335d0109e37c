import {
  TICKETMASTER_CONTENT_MAX_CACHE_HOURS,
  TICKETMASTER_CONTENT_REMOVAL_SLA_HOURS,
} from '@config/imagery';

import { HOUR_MS } from '@/core/time/durations';

import type { DiscoveryEvent } from '../discoveryEvent';
import { isTicketmasterListing } from './ingestionSources';

/** A device that is offline cannot learn that a listing was withdrawn, so both limits bind its copy. */
const TICKETMASTER_COPY_MAX_AGE_MS =
  Math.min(TICKETMASTER_CONTENT_MAX_CACHE_HOURS, TICKETMASTER_CONTENT_REMOVAL_SLA_HOURS) * HOUR_MS;

export function mayShowCachedEvent({ sourceName, sourceUrl }: DiscoveryEvent, ageMs: number): boolean {
  return ageMs <= TICKETMASTER_COPY_MAX_AGE_MS || !isTicketmasterListing(sourceName, sourceUrl);
}
