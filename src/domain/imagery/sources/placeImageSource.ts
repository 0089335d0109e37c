import { isKeyOf } from '@/core/values/read';
import { type JsonObject, pickString } from '@/domain/events/rowValues';

import { selectDeterministicFallbackImage } from '../catalog/fallbackPick';
import { type FallbackRegistryEntry, resolveFallbackImageSourceByKey } from '../catalog/registry';
import { sportsImages } from '../catalog/sceneImages';
import { detectEventSport } from '../eventSport';
import type { ImageSource } from '../imageSource';
import { resolvePlaceDisplayImageUrl } from '../placePhotos';
import type { FallbackOption } from './eventImageSources';
import { getVenueFallbackImage } from './surfaceImageSources';

interface PlaceImageInput extends FallbackOption {
  /** A row of `watch_places`. */
  place?: JsonObject | null;
  placeId?: string | null;
  venueName?: string | null;
  placeCategory?: string | null;
  venueType?: string | null;
  cityKey?: string | null;
}

const SPORT_PICTURES = {
  ...sportsImages,
  american_football: sportsImages.football,
  football_soccer: sportsImages.soccer,
};

export function resolveTodaySportsEventImage(sportId: string | undefined): FallbackRegistryEntry | null {
  if (!isKeyOf(SPORT_PICTURES, sportId)) return null;
  const { id, src } = SPORT_PICTURES[sportId];
  return { registryId: id, src };
}

export function resolvePlaceDisplayImageSource(input: PlaceImageInput): ImageSource {
  const { place, placeId, venueName, cityKey } = input;
  const uri = input.forceFallback ? null : resolvePlaceDisplayImageUrl(place);
  if (uri) return { uri };

  const category = pickString(input.placeCategory, input.venueType, place?.venue_type);
  const sportPicture = resolveTodaySportsEventImage(detectEventSport({ title: venueName, category }));
  if (sportPicture) return sportPicture.src;

  const { key } = selectDeterministicFallbackImage({
    entityId: placeId ?? venueName ?? 'place',
    title: venueName,
    category,
    venueType: category,
    cityKey,
  });
  return (
    resolveFallbackImageSourceByKey(key) ?? getVenueFallbackImage({ venueId: placeId, venueName, cityKey })
  );
}
