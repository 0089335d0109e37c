import { getSupabaseSafe } from '@/core/backend/client';
import type { ArtistSearchHit } from '@/domain/search/searchHits';
import { fetchPublicEntitiesByIds } from '@/services/entities/publicEntities';

export async function fetchCreditedArtists(ids: string[]): Promise<ArtistSearchHit[]> {
  const client = getSupabaseSafe();
  const entities = client && (await fetchPublicEntitiesByIds(client, ids));
  return ids.flatMap((id) => {
    const entity = entities?.get(id);
    return entity ? { ...entity, entityType: 'artist' as const } : [];
  });
}
