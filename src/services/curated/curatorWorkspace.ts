import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { CuratedList } from '@/domain/curated/curatedList';

import { countCuratorUpcomingEvents, fetchCuratedListsForEntity } from './curatedLists';

/** A figure that could not be read is null, which is not 0. */
export type CuratorWorkspace = {
  lists: CuratedList[];
  upcomingEventCount: number | null;
  followerCount: number | null;
};

async function fetchFollowerCount(entityId: string): Promise<number | null> {
  const read = await beginMemberRead({ feature: 'curated', action: 'fetchFollowerCount' });
  if (!read.ok) return null;
  const { data } = await read.data.client.rpc('get_curator_follower_count', { p_entity_id: entityId });
  return data;
}

export async function fetchCuratorWorkspace(entityId: string): Promise<BackendResult<CuratorWorkspace>> {
  const [lists, events, followerCount] = await Promise.all([
    fetchCuratedListsForEntity(entityId, { includeEmptyPublished: true }),
    countCuratorUpcomingEvents(entityId),
    fetchFollowerCount(entityId),
  ]);
  if (!lists.ok) return lists;
  return createBackendSuccess({
    lists: lists.data,
    upcomingEventCount: events.ok ? events.data : null,
    followerCount,
  });
}
