import { getSupabaseSafe } from '@/core/backend/client';
import { anyColumnContains, containsPattern } from '@/core/backend/filters';
import {
  mapPlaceSearchHit,
  type NamedEntitySearchHit,
  type PlaceSearchHit,
  type PlaceSearchQuery,
} from '@/domain/search/searchHits';
import { applyDiscoveryCityKeyFilter } from '@/services/discovery/events/eventCardQueries';

const DEFAULT_LIMIT = 8;
const MOST_TRUSTED_FIRST = { ascending: false, nullsFirst: false };

/** Scenes are optional results, so an error returns none. */
export async function searchScenesByQuery({
  searchTerm,
  limit = DEFAULT_LIMIT,
  city: cityName,
  cityKey,
}: PlaceSearchQuery): Promise<NamedEntitySearchHit[]> {
  const client = getSupabaseSafe();
  const term = searchTerm.trim();
  if (!client || !term) return [];

  const scenes = client
    .from('scenes')
    .select('id, name, cityName:city_name, avatarUrl:image_url')
    .eq('submission_status', 'active')
    .is('merged_into_scene_id', null)
    .ilike('name', containsPattern(term))
    .order('trust_score', MOST_TRUSTED_FIRST)
    .order('name')
    .limit(limit);
  const { data } = await applyDiscoveryCityKeyFilter(scenes, { cityKey, cityName });
  return data ?? [];
}

/** Places that were suggested but aren't listed yet. */
export async function searchCandidatePlacesByQuery(query: PlaceSearchQuery): Promise<PlaceSearchHit[]> {
  const client = getSupabaseSafe();
  const term = query.searchTerm.trim();
  if (!client || !term) return [];

  const candidates = client
    .from('candidate_places')
    .select('id, name, city_name, address_display, lat, lng')
    .eq('is_suggestion', true)
    .eq('promotion_status', 'candidate')
    .in('review_status', ['user_submitted', 'pending_review', 'approved'])
    .or(anyColumnContains(['name', 'city_name', 'address_display'], term))
    .order('name')
    .limit(query.limit ?? DEFAULT_LIMIT);
  const { data } = await applyDiscoveryCityKeyFilter(candidates, {
    cityKey: query.cityKey,
    cityName: query.city,
  });
  return (data ?? []).map((row) => mapPlaceSearchHit(row));
}
