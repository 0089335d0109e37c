import { EVENT_IMAGES_REMOTE_ONLY } from '@config/imagery';

import type { MaybeText } from '@/core/text/maybeText';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { shouldForceAppReviewSafeEventImage } from '@/domain/sports/reviewSafe/eventDisplay';

import { EVENT_ARTWORK_PLACEHOLDER } from '../catalog/brandAssets';
import { resolveHomeBundledImage } from '../catalog/seedImages';
import {
  type EventImageSelectInput,
  type EventImageSelection,
  eventToImageSelectInput,
} from '../eventImageSelection';
import { applyResizedImageSource, type ImageDisplaySize } from '../imageResizing';
import type { ImageSource } from '../imageSource';
import { type CanonicalEventImageInput, resolveEventImage } from '../resolveEventImage';
import { selectEventImage } from '../selectEventImage';
import { normalizeTicketmasterImageUrl } from '../ticketmasterImages';

export interface FallbackOption {
  /** Returns the fallback picture, for when the usual one can't be loaded: see `useImageFallback`. */
  forceFallback?: boolean;
}

interface CardOptions extends FallbackOption {
  displaySize?: ImageDisplaySize;
}

export interface EventCardImageInput extends Pick<
  EventImageSelectInput,
  | 'eventId'
  | 'title'
  | 'category'
  | 'tags'
  | 'imageUrl'
  | 'venueImageUrl'
  | 'placeImageUrl'
  | 'sourcePayload'
  | 'isWorldCup'
  | 'cityKey'
  | 'fallbackImageKey'
> {
  /** Replaces `imageUrl`, which isn't tried even if the preferred picture is unusable. */
  preferredImageUrl?: MaybeText;
}

function resolveSeedImage(item: Parameters<typeof resolveHomeBundledImage>[0]): ImageSource | null {
  return EVENT_IMAGES_REMOTE_ONLY ? null : resolveHomeBundledImage(item);
}

export function resolveRemoteImageSource(url: unknown): { uri: string } | null {
  const uri = normalizeTicketmasterImageUrl(url);
  return uri ? { uri } : null;
}

export function toImageSource({ url, bundledImage }: EventImageSelection): ImageSource {
  return url ? { uri: url } : (bundledImage ?? EVENT_ARTWORK_PLACEHOLDER);
}

function builtInImageOf({ bundledImage }: EventImageSelection): ImageSource | undefined {
  return bundledImage === EVENT_ARTWORK_PLACEHOLDER ? undefined : bundledImage;
}

export function toCanonicalEventImageInput(card: EventCardImageInput): CanonicalEventImageInput {
  return {
    ...card,
    eventId: card.eventId ?? 'event',
    primaryImageUrl: card.preferredImageUrl ?? card.imageUrl,
  };
}

const isRestricted = ({ title, tags, sourcePayload }: EventCardImageInput) =>
  shouldForceAppReviewSafeEventImage({ title, tags, sourcePayload });

/**
 * A forced fallback also ignores the payload's pictures. Otherwise the picture that just failed would be selected
 * again.
 */
export function selectEventCardImage(card: EventCardImageInput, { forceFallback }: FallbackOption = {}) {
  if (!forceFallback && !isRestricted(card)) return resolveEventImage(toCanonicalEventImageInput(card));

  const { eventId, title, category, tags, isWorldCup, sourcePayload } = card;
  const matchOnly = { match_id: sourcePayload?.match_id, matchId: sourcePayload?.matchId };
  return resolveEventImage({ eventId, title, category, tags, isWorldCup, sourcePayload: matchOnly });
}

export function resolveEventCardImageSource(
  card: EventCardImageInput,
  options: CardOptions = {},
): ImageSource {
  if (options.forceFallback) return EVENT_ARTWORK_PLACEHOLDER;
  const selection = selectEventCardImage(card);
  if (selection.url) return applyResizedImageSource(selection.url, options.displaySize);
  return builtInImageOf(selection) ?? resolveSeedImage(card) ?? EVENT_ARTWORK_PLACEHOLDER;
}

export function resolveEventDisplayImageUrl(event: EventImageSelectInput): string | null {
  return selectEventImage(event).url;
}

interface HomeEventCardImageInput extends Omit<EventCardImageInput, 'imageUrl' | 'venueImageUrl'> {
  eventImage?: MaybeText;
  venueImage?: MaybeText;
  venueId?: MaybeText;
  venueName?: MaybeText;
}

export function resolveHomeEventCardImageSource(
  { eventImage, venueImage, ...card }: HomeEventCardImageInput,
  options: CardOptions = {},
): ImageSource {
  if (isRestricted(card)) return EVENT_ARTWORK_PLACEHOLDER;
  return resolveEventCardImageSource({ ...card, imageUrl: eventImage, venueImageUrl: venueImage }, options);
}

export function resolveHomeEventCardImageSourceFromEvent(
  event: DiscoveryEvent,
  options?: CardOptions,
): ImageSource {
  const { imageUrl, ...card } = eventToImageSelectInput(event);
  // Don't fall back to the venue's picture here.
  return resolveHomeEventCardImageSource({ ...card, eventImage: imageUrl, placeImageUrl: null }, options);
}
