/*
 * Chooses one picture for an event and records where it came from. `resolveEventImage` first lets
 * `findCandidate` go through the known addresses in a fixed order. Only if none of them passes
 * does `askSelector` hand the event to `selectEventImage`, whose answer may be a fallback. Each
 * result is logged, and `resolveEventPrimaryImage` adds a coarser source label to it.
 */
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { firstNonBlank } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import type { JsonObject } from '@/domain/events/rowValues';

import type { EventImageSelection, EventImageSource } from './eventImageSelection';
import type { ImageSource } from './imageSource';
import { usableRemoteImageUrl } from './imageUsability';
import {
  isConcertLikeEvent,
  isRooftopLikeHero,
  resolveArtistImageUrl,
  selectEventImage,
} from './selectEventImage';
import { isImageIrrelevantForEvent } from './sportRelevance';

type Text = string | null;

export interface CanonicalEventImageInput {
  eventId?: Text;
  title?: Text;
  category?: Text;
  tags?: string[];
  primaryImageUrl?: Text;
  ticketmasterImageUrl?: Text;
  eventbriteImageUrl?: Text;
  scrapedImageUrl?: Text;
  artistImageUrl?: Text;
  venueImageUrl?: Text;
  placeImageUrl?: Text;
  sourcePayload?: JsonObject | null;
  isWorldCup?: boolean;
  /** `cityKey` and `fallbackImageKey` have no effect. Callers may still pass them. */
  cityKey?: Text;
  fallbackImageKey?: Text;
}

/**
 * Follows the keys of `PAYLOAD_SLOTS`, so a slot that is added there must also be read in
 * `readPayloadUrls`, or the types don't match.
 */
type Slot = keyof typeof PAYLOAD_SLOTS;

/**
 * `selectedImageSource` is finer than `source`: primary and scraped pictures both have the source
 * `event`.
 */
export interface ResolvedEventImage extends EventImageSelection {
  selectedImageSource: Slot | EventImageSource | 'category_fallback';
}

export interface EventPrimaryImage {
  uri: string | null;
  bundledImage?: ImageSource;
  source: 'event_primary' | 'provider' | 'venue' | 'category_fallback' | 'brand_fallback';
  isFallback: boolean;
  selection: ResolvedEventImage;
}

/**
 * The order of the keys is their priority, so `cover` wins over `image_url`.
 */
const PAYLOAD_SLOTS = {
  primary: [
    'cover',
    'hero',
    'image_url',
    'imageUrl',
    'cover_url',
    'coverUrl',
    'hero_url',
    'heroUrl',
    'coverMediaUrl',
    'mediaUrl',
  ],
  ticketmaster: ['ticketmaster_image_url', 'ticketmasterImageUrl'],
  eventbrite: ['eventbrite_image_url', 'eventbriteImageUrl'],
  scraped: ['scraped_image_url', 'scrapedImageUrl'],
  artist: ['artist_image_url', 'artistImageUrl', 'performer_image_url'],
};

/** Each slot uses the first of its keys that contains a text, even if that address turns out to be unusable. */
export function readPayloadUrls(sourcePayload: unknown): Record<Slot, string | null> {
  const payload = readRecord(sourcePayload);
  const read = (slot: Slot) => firstNonBlank(...PAYLOAD_SLOTS[slot].map((key) => payload[key]));
  return {
    primary: read('primary'),
    ticketmaster: read('ticketmaster'),
    eventbrite: read('eventbrite'),
    scraped: read('scraped'),
    artist: read('artist'),
  };
}

function findCandidate(event: CanonicalEventImageInput): ResolvedEventImage | null {
  const { title, category, tags, sourcePayload } = event;
  const fromPayload = readPayloadUrls(sourcePayload);
  // The payload's address is used only if the given one is unusable. A usable address that is
  // later found irrelevant isn't replaced from the payload: the loop goes on to the next slot.
  const slot = (name: Slot, given: Text | undefined) =>
    usableRemoteImageUrl(given) ?? usableRemoteImageUrl(fromPayload[name]);
  // For a concert, a rooftop picture of the venue or place is dropped. The other slots don't have
  // this check.
  const venue = (url: Text | undefined) =>
    isRooftopLikeHero(url) && isConcertLikeEvent(event) ? null : usableRemoteImageUrl(url);

  // Each row holds the slot, the source to report and the address, with the preferred ones first.
  // A place's picture is reported as `venue` too. `as const` keeps the names as literal types,
  // which the result needs.
  const candidates = [
    ['primary', 'event', slot('primary', event.primaryImageUrl)],
    ['ticketmaster', 'ticketmaster', slot('ticketmaster', event.ticketmasterImageUrl)],
    ['eventbrite', 'eventbrite', slot('eventbrite', event.eventbriteImageUrl)],
    ['scraped', 'event', slot('scraped', event.scrapedImageUrl)],
    ['artist', 'artist', slot('artist', event.artistImageUrl) ?? resolveArtistImageUrl(sourcePayload)],
    ['venue', 'venue', venue(event.venueImageUrl)],
    ['venue', 'venue', venue(event.placeImageUrl)],
  ] as const;

  for (const [selectedImageSource, source, url] of candidates) {
    // Relevance is judged by title, category and tags. An irrelevant picture only loses its own
    // turn, so a later slot can still win.
    if (url && !isImageIrrelevantForEvent({ title, category, tags }, url)) {
      return { url, source, isFallback: false, selectedImageSource };
    }
  }
  return null;
}

/**
 * Runs only after `findCandidate` has found nothing, so the artist's address has already been
 * turned down, and null keeps it out of the selector's input. The selector knows the primary
 * address as `imageUrl`.
 */
function askSelector(event: CanonicalEventImageInput): ResolvedEventImage {
  const selection = selectEventImage({ ...event, imageUrl: event.primaryImageUrl, artistImageUrl: null });
  return { ...selection, selectedImageSource: selection.isFallback ? 'category_fallback' : selection.source };
}

export function resolveEventImage(event: CanonicalEventImageInput): ResolvedEventImage {
  const image = findCandidate(event) ?? askSelector(event);
  // The logged address is cut at the first `?` or `#`, so `a.jpg?x=1` becomes `a.jpg`. The
  // returned picture keeps its full address.
  logFeatureEvent({
    feature: 'event_image',
    event: 'image_resolved',
    level: 'debug',
    data: {
      eventId: event.eventId,
      source: 'canonical_resolver',
      // Leave out the query, because it may contain a signed token.
      selectedImageUrl: image.url?.replace(/[?#].*/s, '') ?? null,
      selectedImageSource: image.selectedImageSource,
      hadFallback: image.isFallback,
    },
  });
  return image;
}

/**
 * Fallbacks are sorted out first, so a fallback can't be labelled as a venue's or provider's
 * picture. One that has only a built-in image is `brand_fallback`; one with an address is
 * `category_fallback`.
 */
function labelSource(image: ResolvedEventImage): EventPrimaryImage['source'] {
  const { isFallback, bundledImage, url, selectedImageSource } = image;
  if (isFallback) return bundledImage !== undefined && !url ? 'brand_fallback' : 'category_fallback';
  if (selectedImageSource === 'venue') return 'venue';
  // Goes by the slot, not by `source`, so a scraped picture counts as `provider` although its
  // source is `event`.
  return ['primary', 'event', 'place'].includes(selectedImageSource) ? 'event_primary' : 'provider';
}

export function resolveEventPrimaryImage(event: CanonicalEventImageInput): EventPrimaryImage {
  const selection = resolveEventImage(event);
  const { url: uri, bundledImage, isFallback } = selection;
  return { uri, bundledImage, source: labelSource(selection), isFallback, selection };
}
