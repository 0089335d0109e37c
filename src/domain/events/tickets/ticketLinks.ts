/*
 * Sorts the web addresses known for an event into one ticket link, an optional link to the source
 * page, and further ticket links. The event's own fields supply the primary link, and the payload
 * is then searched for more. Each candidate must be a web link, and a normalized form of the
 * address keeps the same page from being listed twice. Order matters throughout, since the first
 * ticket link found becomes the main one.
 */
import { readArray, readRecord } from '@/core/values/read';

import { resolveFestivalPassesUrl } from '../categories/eventClassification';
import type { EventSourcePayload } from '../discoveryEvent';
import { parseOptionalString } from '../rowValues';
import { isSafeExternalHttpUrl, parseExternalHttpUrl } from './externalUrl';
import { resolveTicketProviderFromUrl } from './ticketProviders';

export interface EventTicketLink {
  sourceUrl: string;
  sourceName?: string;
}

/**
 * If `ticketLink` is null, `additionalTicketLinks` is empty, because both are cut from one list.
 */
export interface EventExternalLinks {
  ticketLink: EventTicketLink | null;
  /** The event's source page, when that is not the ticket link. */
  detailsLink: EventTicketLink | null;
  additionalTicketLinks: EventTicketLink[];
}

export interface EventLinkInput {
  eventId?: string | null;
  title?: string | null;
  sourceEventId?: string | null;
  isFestivalHub?: boolean | null;
  ticketUrl?: string | null;
  sourceUrl?: string | null;
  sourceName?: string | null;
  sourcePayload?: EventSourcePayload | null;
}

/** The path of a seller's page for a performer or a venue. Such a page doesn't sell tickets for this event. */
const CATALOG_PROFILE_PATH = /\/(attraction|artist|venue)\b/i;
const TRAILING_SLASH = /\/$/;

export function parseEventTicketLink(sourceUrl: unknown, sourceName?: string | null): EventTicketLink | null {
  if (!isSafeExternalHttpUrl(sourceUrl)) return null;
  return { sourceUrl: sourceUrl.trim(), sourceName: parseOptionalString(sourceName) };
}

function isEventPageUrl(link: unknown): link is string {
  const url = parseExternalHttpUrl(link);
  return url !== null && !CATALOG_PROFILE_PATH.test(url.pathname);
}

/**
 * Returns undefined for other sites, so that the checks for web links that follow drop them.
 */
function ifSoldByProvider(link: unknown): unknown {
  return resolveTicketProviderFromUrl(link) ? link : undefined;
}

function ticketUrlIdentity(link: string): string {
  const url = new URL(link);
  return url.origin.toLowerCase() + url.pathname.replace(TRAILING_SLASH, '') + url.search;
}

/**
 * The order of the list is the order of preference. The seller record's `url` and the URLs of its
 * offers count only on a known seller's domain, while the other fields may point to any site.
 * Duplicates are still in the result.
 */
export function collectPayloadTicketOutboundUrls(
  sourcePayload: EventSourcePayload | null | undefined,
): string[] {
  const payload = readRecord(sourcePayload);
  const seller = readRecord(payload.ticketmasterEvent);
  return [
    payload.ticket_url,
    payload.ticketUrl,
    ...readArray(payload.ticket_urls),
    ...readArray(payload.ticketUrls),
    ifSoldByProvider(seller.url),
    seller.ticket_url,
    ...readArray(seller.offers).map((offer) => ifSoldByProvider(readRecord(offer).url)),
  ]
    .filter(isEventPageUrl)
    .map((link) => link.trim());
}

export function resolveEventExternalLinks(input: EventLinkInput): EventExternalLinks {
  const passesUrl = resolveFestivalPassesUrl({
    id: input.eventId,
    title: input.title,
    sourceEventId: input.sourceEventId,
    isFestivalHub: input.isFestivalHub,
  });
  // An unusable candidate is passed over, so a `ticketUrl` of `javascript:1` still lets the source
  // page be chosen if a known seller runs it.
  const primaryUrl = [passesUrl, input.ticketUrl, ifSoldByProvider(input.sourceUrl)].find(
    isSafeExternalHttpUrl,
  );
  const primary = parseEventTicketLink(primaryUrl, input.sourceName);
  const source = parseEventTicketLink(input.sourceUrl, input.sourceName);
  // If both links are null, the two sides are undefined and equal, which also gives null.
  const detailsLink = source?.sourceUrl === primary?.sourceUrl ? null : source;

  // Starts with the links already in use, so that the payload can't offer the ticket link or the
  // source page again.
  const seen = new Set(
    [primary, detailsLink].flatMap((link) => (link ? ticketUrlIdentity(link.sourceUrl) : [])),
  );
  const ticketLinks = primary ? [primary] : [];
  for (const sourceUrl of collectPayloadTicketOutboundUrls(input.sourcePayload)) {
    const identity = ticketUrlIdentity(sourceUrl);
    if (seen.has(identity)) continue;
    seen.add(identity);
    ticketLinks.push({
      sourceUrl,
      sourceName: resolveTicketProviderFromUrl(sourceUrl) ?? parseOptionalString(input.sourceName),
    });
  }

  // Without a primary link, the first payload link takes its place. An empty list gives null.
  const [ticketLink = null, ...additionalTicketLinks] = ticketLinks;
  return { ticketLink, detailsLink, additionalTicketLinks };
}
