/*
 * Loads a curator's lists and two figures at the same time and merges them into one result. The
 * lists decide whether it succeeds: their failure is returned as it is, while a figure that fails
 * becomes null and leaves the rest usable.
 */
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { CuratedList } from '@/domain/curated/curatedList';

import { fetchCuratedListsForEntity } from './curatedLists';

/** A number is null if it couldn't be loaded. */
export type CuratorWorkspace = {
  lists: CuratedList[];
  upcomingEventCount: number | null;
  followerCount: number | null;
};

/**
 * A refused read and a failed procedure both end as null, because the client reports a database
 * error beside null data instead of throwing it.
 */
async function fetchFigure(
  procedure: 'get_curator_event_count' | 'get_curator_follower_count',
  entityId: string,
): Promise<number | null> {
  const read = await beginMemberRead({ feature: 'curated', action: procedure });
  if (!read.ok) return null;
  const { data } = await read.data.client.rpc(procedure, { p_entity_id: entityId });
  return data;
}

export async function fetchCuratorWorkspace(entityId: string): Promise<BackendResult<CuratorWorkspace>> {
  const [lists, upcomingEventCount, followerCount] = await Promise.all([
    fetchCuratedListsForEntity(entityId, { includeEmptyPublished: true }),
    fetchFigure('get_curator_event_count', entityId),
    fetchFigure('get_curator_follower_count', entityId),
  ]);
  if (!lists.ok) return lists;
  return createBackendSuccess({
    lists: lists.data,
    upcomingEventCount,
    followerCount,
  });
}
