import { beginMemberRead, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';
import { getOrFetch } from '@/core/cache/appDataCache';
import type { MaybeText } from '@/core/text/maybeText';
import { SECOND_MS } from '@/core/time/durations';
import { slugOrganizerKey } from '@/domain/events/sources/organizers';
import { sanitizeRemoteAvatarUrl } from '@/domain/media/mediaUri';
import type { FollowItem } from '@/domain/social/followItem';
import { dedupeFollows, mapFollowRow } from '@/domain/social/followList';
import { fetchProfileAvatarSummariesByIds } from '@/services/profile/avatarSummaries';

import { getFollowMutationEpoch } from './followEpoch';
import { logSocialGraphQuery } from './socialGraphLog';

export const USER_FOLLOWS_SHARED_TTL_MS = 20 * SECOND_MS;

/**
 * Reads `entity_follows`, but returns the subject keys that `user_follows` has. So `dedupeFollows` recognizes a subject
 * that is in both tables.
 */
async function readEntityFollows({
  client,
  userId,
  fail,
}: MemberOperation): Promise<BackendResult<FollowItem[]>> {
  const { data, error } = await readWholeList((from, to) =>
    client
      .from('entity_follows')
      .select(
        `id, created_at, entity:public_entities!inner (
          id, entity_type, name, avatar_url,
          venue:venue_public_entities (watch_place_id),
          team:team_public_entities (teams (code)),
          scene:scene_public_entities (scene_id)
        )`,
      )
      .eq('follower_user_id', userId)
      .order('created_at', { ascending: false })
      .order('id')
      .range(from, to),
  );
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

  const items = data.flatMap(({ id, created_at, entity }) => {
    const keyByType: Record<string, MaybeText> = {
      venue: entity.venue?.watch_place_id,
      team: entity.team?.teams.code,
      scene: entity.scene?.scene_id,
      organizer: slugOrganizerKey(entity.name),
    };
    const subject = {
      // The app lists promoters among the organizers.
      subject_type: entity.entity_type === 'promoter' ? 'organizer' : entity.entity_type,
      subject_key: keyByType[entity.entity_type] || entity.id,
    };
    return (
      mapFollowRow({
        id,
        created_at,
        ...subject,
        display_name: entity.name,
        avatar_url: entity.avatar_url,
      }) ?? []
    );
  });
  return createBackendSuccess(items);
}

/** The row of a follow contains the name and picture from the day of the follow. */
async function withCurrentProfiles(follows: FollowItem[]): Promise<FollowItem[]> {
  const people = follows.filter(({ subjectType }) => subjectType === 'user');
  const cards = await fetchProfileAvatarSummariesByIds(people.map(({ subjectKey }) => subjectKey));

  return follows.map((follow) => {
    if (follow.subjectType !== 'user') return follow;
    const card = cards.get(follow.subjectKey);
    return {
      ...follow,
      displayName: card?.displayName ?? follow.displayName,
      username: card?.username ?? null,
      avatarUrl: card?.avatarUrl ?? sanitizeRemoteAvatarUrl(follow.avatarUrl) ?? null,
    };
  });
}

/** Followed people have the name and picture from the day of the follow. */
async function readStoredFollows(operation: MemberOperation): Promise<BackendResult<FollowItem[]>> {
  const { client, userId, fail } = operation;
  const [rows, entityFollows] = await Promise.all([
    readWholeList((from, to) =>
      client
        .from('user_follows')
        .select()
        .eq('user_id', userId)
        .order('created_at', { ascending: false })
        .order('id')
        .range(from, to),
    ),
    readEntityFollows(operation),
  ]);
  if (rows.error) return fail.fromDatabase(rows.error, { sourceStatus: 'fallback' });
  if (!entityFollows.ok) return entityFollows;

  const follows = rows.data.flatMap((row) => mapFollowRow(row) ?? []);
  return createBackendSuccess(dedupeFollows([...follows, ...entityFollows.data]));
}

/** Shares each read for some seconds. `stored` follows are as in the tables, `current` ones have people's new names. */
async function shareFollows(
  { userId, fail }: MemberOperation,
  detail: 'stored' | 'current',
  read: () => Promise<BackendResult<FollowItem[]>>,
  forceRefresh = false,
): Promise<BackendResult<FollowItem[]>> {
  const { data: result } = await getOrFetch(
    `user-follows:${userId}:${getFollowMutationEpoch()}:${detail}`,
    () => read().catch((error: unknown) => fail.fromDatabase(error, { message: 'follow_read_failed' })),
    {
      ttlMs: USER_FOLLOWS_SHARED_TTL_MS,
      staleTtlMs: USER_FOLLOWS_SHARED_TTL_MS,
      forceRefresh,
      shouldCache: ({ ok }) => ok,
    },
  );
  return result.ok ? createBackendSuccess([...result.data]) : result;
}

async function readUserFollowsFromBackend(
  operation: MemberOperation,
  force: boolean,
): Promise<BackendResult<FollowItem[]>> {
  const { account, fail } = operation;
  const stored = await shareFollows(operation, 'stored', () => readStoredFollows(operation), force);
  if (!stored.ok) return stored;

  const items = await withCurrentProfiles(stored.data);
  if (!account.isCurrent()) return fail.accountChanged();
  logSocialGraphQuery({ query: 'following_list', rowCount: items.length });
  return createBackendSuccess(items);
}

export async function fetchUserFollows({ force = false }: { force?: boolean } = {}): Promise<
  BackendResult<FollowItem[]>
> {
  const read = await beginMemberRead({ feature: 'follow', action: 'fetchUserFollows' });
  if (!read.ok) return read;
  return shareFollows(read.data, 'current', () => readUserFollowsFromBackend(read.data, force), force);
}

/** For ranking, which ignores people. So home's first cards don't wait until their current names are read as well. */
export async function fetchFollowsForRanking(): Promise<BackendResult<FollowItem[]>> {
  const read = await beginMemberRead({ feature: 'follow', action: 'fetchFollowsForRanking' });
  if (!read.ok) return read;
  return shareFollows(read.data, 'stored', () => readStoredFollows(read.data));
}
