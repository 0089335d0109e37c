/*
 * Picks one picture from the untyped image list of a Ticketmaster event and decides whether an
 * event may show such a picture. Each raw entry is parsed, entries without a usable address are
 * dropped, and the remaining ones are compared pairwise until one wins, which is then flattened
 * into nullable fields. The checks on hosted addresses and on an event's origin are separate from
 * that path. Nothing here keeps state, and the payload readers take unknown values, so callers can
 * pass stored JSON directly.
 */
import { TICKETMASTER_IMAGE_DOMAINS } from '@config/imagery';

import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import { isRecord, readArray, readNumber, readRecord } from '@/core/values/read';
import { parseOptionalString } from '@/domain/events/rowValues';
import { isTicketmasterEventSource } from '@/domain/events/sources/ingestionSources';
import { parseExternalHttpUrl } from '@/domain/events/tickets/externalUrl';

import { isOwnBackendUrl } from './backendPictures';

export interface TicketmasterImage {
  url: string;
  ratio?: string;
  width?: number;
  height?: number;
  /** True for the seller's generic artwork, false for a picture of the event. */
  fallback?: boolean;
  attribution?: string;
}

/**
 * Anchored at the start, so an "http:" later in the address, such as in a query, stays as it is.
 */
const INSECURE_SCHEME = /^http:/i;

/** Also used for addresses that don't come from Ticketmaster. */
export function normalizeTicketmasterImageUrl(url: unknown): string | null {
  const text = trimToNull(url);
  return text && !isOwnBackendUrl(text) ? text.replace(INSECURE_SCHEME, 'https:') : text;
}

function parseImage(value: unknown): TicketmasterImage | null {
  const image = readRecord(value);
  const url = normalizeTicketmasterImageUrl(image.url);
  if (!url) return null;
  return {
    url,
    ratio: parseOptionalString(image.ratio),
    width: readNumber(image.width) ?? undefined,
    height: readNumber(image.height) ?? undefined,
    fallback: image.fallback === true,
    attribution: parseOptionalString(image.attribution),
  };
}

function isBetter(image: TicketmasterImage, best: TicketmasterImage): boolean {
  // A 16_9 ratio weighs more than being a real event picture. So 16_9 event artwork scores 3, a
  // 16_9 fallback 2, another ratio 1, and a fallback in another ratio 0.
  const rank = ({ ratio, fallback }: TicketmasterImage) => (ratio === '16_9' ? 2 : 0) + (fallback ? 0 : 1);
  // Width decides only between equal ranks, because a rank difference of 0 falls through the "||".
  // A missing width counts as 0.
  return (rank(image) - rank(best) || (image.width ?? 0) - (best.width ?? 0)) > 0;
}

export function pickBestTicketmasterImage(images: unknown): TicketmasterImage | null {
  let best: TicketmasterImage | null = null;
  for (const image of readArray(images).map(parseImage)) {
    // On a full tie the earlier image stays, since a later one must be strictly better.
    if (image && (!best || isBetter(image, best))) best = image;
  }
  return best;
}

export function ticketmasterImageFields(images: unknown) {
  const best = pickBestTicketmasterImage(images);
  return {
    imageUrl: best?.url ?? null,
    imageRatio: best?.ratio ?? null,
    imageWidth: best?.width ?? null,
    imageHeight: best?.height ?? null,
    imageAttribution: best?.attribution ?? null,
    imageIsFallback: best?.fallback === true,
  };
}

export function readTicketmasterAttractions(ticketmasterEvent: unknown): Record<string, unknown>[] {
  return readArray(readRecord(readRecord(ticketmasterEvent)._embedded).attractions).filter(isRecord);
}

export function isTicketmasterHostedImageUrl(url: string | null | undefined): boolean {
  const text = trimToLowerCase(url);
  // Parsing an address is slow on phones. So first check whether the text contains the domain at all.
  if (!containsAny(text, TICKETMASTER_IMAGE_DOMAINS)) return false;
  // The quick check also matches a domain in the path or query, so the hostname decides here. Text
  // that can't be parsed is judged as a whole.
  return containsAny(parseExternalHttpUrl(text)?.hostname ?? text, TICKETMASTER_IMAGE_DOMAINS);
}

export function isTicketmasterEventPayload(sourcePayload: unknown): boolean {
  return Boolean(readRecord(sourcePayload).ticketmasterEvent);
}

/** The seller's pictures may be used only for the seller's own listings. */
export function eventMayUseTicketmasterImage(event: {
  sourcePayload?: unknown;
  sourceName?: string | null;
  tags?: readonly string[] | null;
}): boolean {
  // One of the three signs is enough. A tag must match as a whole, so "Ticketmaster" counts but
  // "ticketmaster-music" doesn't.
  return (
    isTicketmasterEventPayload(event.sourcePayload) ||
    isTicketmasterEventSource(event.sourceName) ||
    (event.tags ?? []).some((tag) => trimToLowerCase(tag) === 'ticketmaster')
  );
}
