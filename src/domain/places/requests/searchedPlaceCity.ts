import { slugify } from '@/core/text/slug';
import { firstNonBlank } from '@/core/text/trim';
import { resolveCityDisplayName } from '@/domain/geography/cityDisplayNames';
import { resolveNearestDiscoveryCityKey } from '@/domain/geography/location/nearestCity';
import type { MapSearchFlyTarget } from '@/domain/map/camera/flyTargets';

const MAX_DISTANCE_KM = 80;

export function resolveSearchedPlaceCity({ lat, lng, name, cityName }: MapSearchFlyTarget): {
  cityKey: string;
  cityName: string;
} {
  const nearest = resolveNearestDiscoveryCityKey({ latitude: lat, longitude: lng });
  if (nearest.distanceKm <= MAX_DISTANCE_KM)
    return { cityKey: nearest.backendCityKey, cityName: resolveCityDisplayName(nearest) };

  const ownCity = firstNonBlank(cityName) ?? name;
  return { cityKey: slugify(ownCity), cityName: ownCity };
}
