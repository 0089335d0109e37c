/*
 * Builds the translated texts that tell where a ticket link leads. A seller recognized from the
 * address comes before one known by its source name, and a general text is used if no name is
 * found.
 */
import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToNull } from '@/core/text/trim';

import { formatKnownIngestionSourceLabel, isTicketmasterEventSource } from '../sources/ingestionSources';
import { resolveTicketProviderFromUrl } from './ticketProviders';

interface TicketSource {
  sourceUrl?: MaybeText;
  sourceName?: MaybeText;
}

const TICKETMASTER = 'Ticketmaster';

function describeDestination(provider: string | null): string {
  return provider ? t('eventTicketCopy.opensProvider', { provider }) : t('eventTicketCopy.externalSite');
}

function resolveKnownSeller({ sourceUrl, sourceName }: TicketSource): string | null {
  const bySourceName = isTicketmasterEventSource(sourceName)
    ? TICKETMASTER
    : formatKnownIngestionSourceLabel(sourceName);
  return resolveTicketProviderFromUrl(sourceUrl) ?? bySourceName;
}

/**
 * Known sources get their short label, so 'Ticketmaster Discovery API' becomes 'Ticketmaster'.
 * Other names are only trimmed.
 */
export function formatTicketProviderLabel(sourceName: MaybeText): string | null {
  return formatKnownIngestionSourceLabel(sourceName) ?? trimToNull(sourceName);
}

export function getTicketmasterSourceLabel(): string {
  return describeDestination(TICKETMASTER);
}

/**
 * Unlike the subtitle below, this shows an unknown source name as it stands before it resorts to
 * the general text.
 */
export function getTicketLinkHint(sourceName: MaybeText, sourceUrl?: MaybeText): string {
  return describeDestination(resolveKnownSeller({ sourceUrl, sourceName }) ?? trimToNull(sourceName));
}

export function getEventDetailTicketSubtitle(event: TicketSource & { organizerName?: MaybeText }): string {
  const organizer = trimToNull(event.organizerName);
  return organizer
    ? t('eventTicketCopy.providedBy', { organizer })
    : describeDestination(resolveKnownSeller(event));
}

export function resolveEventTicketSourceLine({ sourceUrl, sourceName }: TicketSource): string | null {
  if (!trimToNull(sourceUrl)) return null;
  const linked = resolveTicketProviderFromUrl(sourceUrl);
  // This must come before the label is formatted, which would also give 'Ticketmaster' but lead to
  // the ticketLink text.
  if (!linked && isTicketmasterEventSource(sourceName)) return getTicketmasterSourceLabel();
  const provider = linked ?? formatTicketProviderLabel(sourceName);
  return provider ? t('eventTicketCopy.ticketLink', { provider }) : t('eventTicketCopy.externalInfo');
}
