import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { collapseWhitespace } from '@/core/text/trim';
import { type DiscoverableProfile, mapDiscoverableProfileRow } from '@/domain/social/people';

export const searchDiscoverableProfiles = neverThrowing(
  { feature: 'suggestions', message: 'search_discoverable_profiles_failed', code: 'NETWORK_ERROR' },
  async (query: string, limit: number = 20): Promise<BackendResult<DiscoverableProfile[]>> => {
    const read = await beginMemberRead({ feature: 'suggestions', action: 'searchProfiles' });
    if (!read.ok) return read;

    const { client, fail } = read.data;
    const { data, error } = await client.rpc('search_discoverable_profiles', {
      p_query: collapseWhitespace(query).replace(/^@/, ''),
      p_limit: limit,
    });
    if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
    return createBackendSuccess(data.map(mapDiscoverableProfileRow));
  },
);
