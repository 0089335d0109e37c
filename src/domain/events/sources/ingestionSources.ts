/*
 * Tells names of data sources apart from names of organizers, and gives some sources a shorter
 * label for display. Labels are compared in trimmed lowercase form, so entries of the set and keys
 * of the map must be lowercase too.
 */
import { BRAND_CREATOR_HOST_NAME, BRAND_DEFAULT_DISPLAY_NAME, BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToLowerCase } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';

export const TICKETMASTER_DISCOVERY_SOURCE_NAME = 'Ticketmaster Discovery API';
export const MANUAL_SEEDED_SOURCE_NAME = 'Manual / Seeded';

const INGESTION_SOURCE_DISPLAY_NAMES = new Set(
  [
    MANUAL_SEEDED_SOURCE_NAME,
    'Discovery API',
    'API Source',
    BRAND_DEFAULT_DISPLAY_NAME,
    BRAND_MEMBER_FALLBACK,
    BRAND_CREATOR_HOST_NAME,
  ].map(trimToLowerCase),
);
/**
 * These count anywhere in a name, so variants such as 'Eventbrite API' need no entry in the set.
 */
const INGESTION_SOURCE_NAME_FRAGMENTS = ['ticketmaster', 'eventbrite'];
const KNOWN_INGESTION_SOURCE_LABELS = new Map([
  [trimToLowerCase(TICKETMASTER_DISCOVERY_SOURCE_NAME), 'Ticketmaster'],
  ['eventbrite api', 'Eventbrite'],
]);

/**
 * A blank label counts as a source name too, so callers can treat it as having no organizer.
 */
export function isIngestionSourceDisplayName(label: MaybeText): boolean {
  const name = trimToLowerCase(label);
  return (
    !name || INGESTION_SOURCE_DISPLAY_NAMES.has(name) || containsAny(name, INGESTION_SOURCE_NAME_FRAGMENTS)
  );
}

export function formatKnownIngestionSourceLabel(label: MaybeText): string | null {
  return KNOWN_INGESTION_SOURCE_LABELS.get(trimToLowerCase(label)) ?? null;
}

export function isTicketmasterEventSource(sourceName: MaybeText): boolean {
  return trimToLowerCase(sourceName).includes('ticketmaster');
}

/**
 * One of the two is enough: a listing with another source name still counts if its address
 * contains "ticketmaster".
 */
export function isTicketmasterListing(sourceName?: MaybeText, sourceUrl?: MaybeText): boolean {
  return isTicketmasterEventSource(sourceName) || isTicketmasterEventSource(sourceUrl);
}
