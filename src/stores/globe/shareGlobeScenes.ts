import { raceTimeout } from '@/core/async/timeout';
import { captureAccount } from '@/core/session/account';
import { isPresent } from '@/core/values/lists';
import {
  pickGlobeShareCities,
  resolveMyScenesCityNames,
  resolveSharedGlobeCityKeys,
} from '@/domain/globe/share/shareCities';
import { buildGlobeShareEntity, type GlobeShareInput } from '@/domain/globe/share/shareEntity';
import { type CityCluster, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';
import type { Profile } from '@/domain/profile/profile';
import { listMapLocationInterests } from '@/services/map/locationInterests';

import { useProfileStore } from '../profile/useProfileStore';
import { openCanonicalShareSheet } from '../share/useEventShareSheetStore';

const TONIGHT_CITIES = 6;
const BUSY_CITIES = 8;
const FOLLOWED_CITIES_WAIT_MS = 500;

export function shareGlobeScenes(input: GlobeShareInput): void {
  openCanonicalShareSheet(buildGlobeShareEntity(input), input.mode === 'tonight' ? 'globe_tonight' : 'globe');
}

export function shareTonightScenes(clusters: readonly CityCluster[]): void {
  const globeCityNames = pickGlobeShareCities(clusters, { limit: TONIGHT_CITIES });
  const cityNames = resolveMyScenesCityNames({ globeCityNames, clusters });
  shareGlobeScenes({ mode: 'tonight', cityNames, cityKeys: resolveSharedGlobeCityKeys(cityNames, clusters) });
}

function listOwnCities(
  { fanPassport, travelMode }: Profile,
  followedKeys: string[],
  cities: readonly CityCluster[],
) {
  const followed = followedKeys.map(
    (key) =>
      cities.find((city) => resolveClusterCityKey(city).toLowerCase() === key) ??
      cities.find(({ name }) => name.toLowerCase() === key),
  );
  const tripCity = travelMode?.isActive ? travelMode.city : undefined;
  return [...followed.map((city) => city?.name), fanPassport.location.city, tripCity].filter(isPresent);
}

/** The link contains the member's name only if their profile is public. */
export async function shareMyScenes(
  shown: readonly CityCluster[],
  cities: readonly CityCluster[],
): Promise<void> {
  const account = captureAccount();
  const followedRead = listMapLocationInterests('follow_city').catch((): string[] => []);
  const followedKeys = await raceTimeout(followedRead, FOLLOWED_CITIES_WAIT_MS, (): string[] => []);
  if (!account.isCurrent()) return;

  const held = useProfileStore.getState().profile;
  const profile = held?.id === account.userId ? held : null;
  const cityNames = resolveMyScenesCityNames({
    preferredCityNames: profile ? listOwnCities(profile, followedKeys, cities) : [],
    globeCityNames: pickGlobeShareCities(shown, { limit: BUSY_CITIES }),
    clusters: cities,
  });
  shareGlobeScenes({
    mode: profile?.privacy.profileVisibility === 'public' ? 'my_scenes' : 'public_cities',
    cityNames,
    cityKeys: resolveSharedGlobeCityKeys(cityNames, cities),
    userId: profile?.id,
    username: profile?.fanPassport.username,
    displayName: profile?.fanPassport.displayName,
  });
}
