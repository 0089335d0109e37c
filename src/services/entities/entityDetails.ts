import { resolvePlaceDisplayImageUrl } from '@/domain/imagery/placePhotos';

import { readOrReject } from './readOrEmpty';

// Details that only venues, teams or scenes have, read from the entity's canonical record.

export type VenueLocationDetails = {
  watchPlaceId: string;
  addressDisplay: string | null;
  venueType: string | null;
  placeCategory: string | null;
  cityName: string | null;
  cityKey: string | null;
  lat: number | null;
  lng: number | null;
  imageUrl: string | null;
};

export type TeamProfileDetails = Record<'code' | 'confederation' | 'region' | 'displayName', string | null>;
export type SceneProfileDetails = Record<'description' | 'sceneType' | 'cityName' | 'region', string | null>;

export function fetchVenueLocationDetails(entityId: string): Promise<VenueLocationDetails | null> {
  return readOrReject(null, async (client) => {
    const { data } = await client
      .from('venue_public_entities')
      .select(
        'watch_place_id, place:watch_places!inner(address_display, venue_type, place_category, city_name, city_key, lat, lng, image_url, hero_image_url, image_is_fallback, image_source, image_source_type, image_provenance)',
      )
      .eq('public_entity_id', entityId)
      .maybeSingle()
      .throwOnError();
    if (!data) return null;

    const { place } = data;
    return {
      watchPlaceId: data.watch_place_id,
      addressDisplay: place.address_display,
      venueType: place.venue_type,
      placeCategory: place.place_category,
      cityName: place.city_name,
      cityKey: place.city_key,
      lat: place.lat,
      lng: place.lng,
      imageUrl: resolvePlaceDisplayImageUrl(place),
    };
  });
}

export function fetchTeamProfileDetails(entityId: string): Promise<TeamProfileDetails | null> {
  return readOrReject(null, async (client) => {
    const { data } = await client
      .from('team_public_entities')
      .select('team:teams!inner(code, confederation, region, displayName:display_name)')
      .eq('public_entity_id', entityId)
      .maybeSingle()
      .throwOnError();
    return data?.team ?? null;
  });
}

export function fetchSceneProfileDetails(entityId: string): Promise<SceneProfileDetails | null> {
  return readOrReject(null, async (client) => {
    const { data } = await client
      .from('scene_public_entities')
      .select('scene:scenes!inner(description, sceneType:scene_type, cityName:city_name, region)')
      .eq('public_entity_id', entityId)
      .maybeSingle()
      .throwOnError();
    return data?.scene ?? null;
  });
}
