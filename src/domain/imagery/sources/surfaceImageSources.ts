import { pickByStringHash } from '@/core/text/hash';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToNull } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';

import { EVENT_ARTWORK_PLACEHOLDER } from '../catalog/brandAssets';
import {
  createImages,
  fallbackMedia,
  onboardingImages,
  pulseFallbackSources,
  venueFallbackSources,
} from '../catalog/fallbackMedia';
import { resolveBundledClipImage, resolveBundledVenueImage } from '../catalog/seedImages';
import type { ImageSource } from '../imageSource';
import { resolveEventImage } from '../resolveEventImage';
import { resolveCityImageByRegionalKey, resolveWorldCupHeroImage } from './cityImages';
import {
  type EventCardImageInput,
  type FallbackOption,
  resolveEventDisplayImageUrl,
  resolveRemoteImageSource,
  toImageSource,
} from './eventImageSources';

type Fields<Name extends string> = Partial<Record<Name, MaybeText>>;

const ONBOARDING_HEROES = {
  welcome: onboardingImages.welcomeBackground,
  crowdEnergy: onboardingImages.crowdEnergy,
  festivalCrowd: onboardingImages.festivalCrowd,
};

function firstDisplayImageSource(
  imageUrl: MaybeText,
  venueImageUrl?: MaybeText,
  placeImageUrl?: MaybeText,
): ImageSource | null {
  return resolveRemoteImageSource(resolveEventDisplayImageUrl({ imageUrl, venueImageUrl, placeImageUrl }));
}

/** Also accepts a local file that isn't uploaded yet. */
function asGiven(address: MaybeText): ImageSource | null {
  const uri = trimToNull(address);
  return uri ? { uri } : null;
}

function unlessForced(options: FallbackOption | undefined, source: ImageSource | null): ImageSource | null {
  return options?.forceFallback ? null : source;
}

function pick(pool: readonly ImageSource[], seed: string): ImageSource {
  return pickByStringHash(pool, seed) ?? fallbackMedia.globalEventHero.src;
}

/** The same picture for every event, so that nobody mistakes artwork for a photo of the event. */
export function getPulseEventCardFallbackImage(_event?: EventCardImageInput): ImageSource {
  return EVENT_ARTWORK_PLACEHOLDER;
}

export function getPulseClipCardFallbackImage(clipId: string): ImageSource {
  return resolveBundledClipImage(clipId) ?? pick(pulseFallbackSources, clipId);
}

export function resolvePulseClipImageSource(
  { clipId, imageUrl }: { clipId: string; imageUrl?: MaybeText },
  options?: FallbackOption,
): ImageSource {
  const own = resolveBundledClipImage(clipId) ?? asGiven(imageUrl);
  return unlessForced(options, own) ?? getPulseClipCardFallbackImage(clipId);
}

type VenueFields = Fields<'venueId' | 'venueName' | 'venueHeroImage' | 'venueThumbnail' | 'cityKey'>;

export function getVenueFallbackImage(venue: VenueFields): ImageSource {
  const { venueId, venueName, cityKey } = venue;
  const own =
    resolveBundledVenueImage(venueId, venueName) ??
    firstDisplayImageSource(venue.venueHeroImage, venue.venueThumbnail);
  if (own) return own;
  if (cityKey) return resolveCityImageByRegionalKey(cityKey) ?? fallbackMedia.globalCityHero.src;
  return pick(venueFallbackSources, venueId ?? venueName ?? 'venue');
}

/** Forcing a fallback ignores only the card's own picture. A match between two teams still gets its match picture. */
export function resolveProfileEventCardImageSource(
  card: Fields<'eventId' | 'imageUrl' | 'title' | 'categoryKey'> & { tags?: string[] },
  options?: FallbackOption,
): ImageSource {
  return toImageSource(
    resolveEventImage({
      eventId: trimToNull(card.eventId) ?? 'profile-event',
      title: card.title,
      category: card.categoryKey,
      tags: card.tags,
      primaryImageUrl: options?.forceFallback ? null : card.imageUrl,
    }),
  );
}

export function getCreateFallbackImage(
  draft: Fields<'uploadedImage' | 'importedFlyerImage' | 'categoryKey'>,
): ImageSource {
  const fallback = draft.categoryKey ? EVENT_ARTWORK_PLACEHOLDER : createImages.coverDefault.src;
  return firstDisplayImageSource(draft.uploadedImage, draft.importedFlyerImage) ?? fallback;
}

export function resolveCreatePreviewImageSource(
  { mediaUrl, categoryKey }: Fields<'mediaUrl' | 'categoryKey'>,
  options?: FallbackOption,
): ImageSource {
  return unlessForced(options, asGiven(mediaUrl)) ?? getCreateFallbackImage({ categoryKey });
}

export function resolveOnboardingHeroImageSource({
  heroKey,
  worldCupTeamCode,
}: Fields<'heroKey' | 'worldCupTeamCode'> = {}): ImageSource {
  return isKeyOf(ONBOARDING_HEROES, heroKey)
    ? ONBOARDING_HEROES[heroKey].src
    : resolveWorldCupHeroImage(worldCupTeamCode);
}
