import { firstNonBlank, trimToLowerCase } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import { shouldForceAppReviewSafeEventImage } from '@/domain/sports/reviewSafe/eventDisplay';
import { getEventMatchId } from '@/domain/worldCup/tournament/matchIds';

import { EVENT_ARTWORK_PLACEHOLDER } from './catalog/brandAssets';
import type { EventImageSelectInput, EventImageSelection, EventImageSource } from './eventImageSelection';
import type { ImageSource } from './imageSource';
import { usableRemoteImageUrl } from './imageUsability';
import { resolveMatchdayCardImageForEvent, resolveMatchdayCardImageForTeams } from './matchday/matchdayCards';
import {
  hasSoccerMatchImageContext,
  isSoccerMatchCardEvent,
  resolveSoccerMatchCardImage,
  resolveVenueImageSelection,
} from './matchday/soccerCardImage';
import { isImageIrrelevantForEvent } from './sportRelevance';
import {
  eventMayUseTicketmasterImage,
  isTicketmasterHostedImageUrl,
  pickBestTicketmasterImage,
  readTicketmasterAttractions,
  ticketmasterImageFields,
} from './ticketmasterImages';

export const PAYLOAD_IMAGE_KEYS = [
  'cover_media_url',
  'coverMediaUrl',
  'media_url',
  'mediaUrl',
  'source_image_url',
  'image_url',
  'hero_image_url',
];
const PAYLOAD_ARTIST_IMAGE_KEYS = [
  'artist_image_url',
  'artistImageUrl',
  'performer_image_url',
  'performerImageUrl',
];
const CONCERT_WORDS = /\b(concert|tour|live at|opening for|with guests|album|band|punk|reggaeton)\b/i;
const ROOFTOP_WORDS = /rooftop|skyline|terrace|penthouse/i;

interface SelectOptions {
  /** Prefers any other picture to one that its provider marks as a fallback. */
  preferNonFallback?: boolean;
}

type RelevanceFields = Pick<EventImageSelectInput, 'title' | 'category' | 'tags' | 'isWorldCup'>;

export function isConcertLikeEvent({ title, category, tags = [] }: RelevanceFields): boolean {
  return category?.toLowerCase() === 'music' || CONCERT_WORDS.test([title, ...tags].join(' '));
}

export function isRooftopLikeHero(url: string | null | undefined): boolean {
  return ROOFTOP_WORDS.test(url ?? '');
}

export function resolveArtistImageUrl(sourcePayload: unknown, artistImageUrl?: string | null): string | null {
  const payload = readRecord(sourcePayload);
  const candidates = [
    artistImageUrl,
    firstNonBlank(...PAYLOAD_ARTIST_IMAGE_KEYS.map((key) => payload[key])),
    ...readTicketmasterAttractions(payload.ticketmasterEvent).map(
      ({ images }) => pickBestTicketmasterImage(images)?.url,
    ),
  ];
  return candidates.map(usableRemoteImageUrl).find(Boolean) ?? null;
}

function offer(
  candidate: unknown,
  source: EventImageSource,
  event: RelevanceFields,
  isFallback = false,
): EventImageSelection | null {
  const url = usableRemoteImageUrl(candidate);
  return url && !isImageIrrelevantForEvent(event, url) ? { url, source, isFallback } : null;
}

/** Leaves out `isWorldCup`, so that the event's own picture is checked only against the event's words. */
function ownWords({ title, category, tags }: EventImageSelectInput): RelevanceFields {
  return { title, category, tags };
}

function isLicensed({ url }: EventImageSelection, event: EventImageSelectInput): boolean {
  return !isTicketmasterHostedImageUrl(url) || eventMayUseTicketmasterImage(event);
}

function resolveSourcePayloadImage(event: EventImageSelectInput): EventImageSelection | null {
  const payload = event.sourcePayload;
  if (!payload) return null;

  const cover = offer(
    firstNonBlank(...PAYLOAD_IMAGE_KEYS.map((key) => payload[key])),
    trimToLowerCase(payload.image_source) === 'eventbrite' ? 'eventbrite' : 'event',
    ownWords(event),
    payload.image_is_fallback === true,
  );
  if (cover) return isLicensed(cover, event) ? cover : null;

  const sellers = ticketmasterImageFields(readRecord(payload.ticketmasterEvent).images);
  const logo = readRecord(readRecord(payload.eventbriteEvent).logo);
  return (
    offer(sellers.imageUrl, 'ticketmaster', event, sellers.imageIsFallback) ??
    offer(firstNonBlank(readRecord(logo.original).url, logo.url), 'eventbrite', event)
  );
}

function offerPlacePicture(
  url: string | null | undefined,
  source: EventImageSource,
  event: EventImageSelectInput,
): EventImageSelection | null {
  return isRooftopLikeHero(url) && isConcertLikeEvent(event) ? null : offer(url, source, event);
}

function resolvePipelineFallbackImage(event: EventImageSelectInput): ImageSource {
  if (!isSoccerMatchCardEvent(event)) return EVENT_ARTWORK_PLACEHOLDER;
  const { title, tags, sourcePayload } = event;
  const hint = event.teamCode ?? event.countryCode;
  const card = hint
    ? resolveMatchdayCardImageForTeams([hint], getEventMatchId(event))
    : resolveMatchdayCardImageForEvent({ title: title ?? '', tags: tags ?? [], sourcePayload });
  return card?.bundledImage ?? EVENT_ARTWORK_PLACEHOLDER;
}

function selectFallback(event: EventImageSelectInput): EventImageSelection {
  return {
    url: null,
    bundledImage: resolvePipelineFallbackImage(event),
    source: 'fallback',
    isFallback: true,
  };
}

export function selectEventImage(
  event: EventImageSelectInput,
  { preferNonFallback = true }: SelectOptions = {},
): EventImageSelection {
  if (shouldForceAppReviewSafeEventImage(event)) return selectFallback(event);

  const own = offer(event.imageUrl, 'event', ownWords(event));
  if (own && isLicensed(own, event)) return own;

  const isSoccer = isSoccerMatchCardEvent(event);
  if (isSoccer && hasSoccerMatchImageContext(event)) return resolveSoccerMatchCardImage(event);

  const fromPayload = resolveSourcePayloadImage(event);
  if (fromPayload && !(fromPayload.isFallback && preferNonFallback)) return fromPayload;
  if (isSoccer) return resolveVenueImageSelection(event) ?? fromPayload ?? resolveSoccerMatchCardImage(event);
  return (
    offer(resolveArtistImageUrl(event.sourcePayload, event.artistImageUrl), 'artist', event) ??
    offerPlacePicture(event.venueImageUrl, 'venue', event) ??
    offerPlacePicture(event.placeImageUrl, 'place', event) ??
    fromPayload ??
    selectFallback(event)
  );
}

export function selectEventImageUrl(event: EventImageSelectInput, options?: SelectOptions): string {
  return selectEventImage(event, options).url ?? '';
}
