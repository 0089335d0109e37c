import type { BackendClient } from '@/core/backend/client';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { chunk } from '@/core/values/lists';
import { readRecord } from '@/core/values/read';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { buildProfileEventsBundle, listBundleEventIds } from '@/domain/profile/content/eventsBundle';
import type { ProfileEventsBundle } from '@/domain/profile/profile';
import { attachCreators } from '@/services/pulse/cards/memberCards';

const IDS_PER_REQUEST = 100;

/** Leaves out events that the member may no longer see. */
async function fetchEventsByIds(client: BackendClient, ids: readonly string[]) {
  const answers = await Promise.all(
    chunk(ids, IDS_PER_REQUEST).map(async (batch) =>
      client.from('watch_events').select('*, watch_places (*)').in('id', batch).is('deleted_at', null),
    ),
  );
  const rows = answers.flatMap(({ data }) => data ?? []);
  return {
    events: new Map<string, WatchEventRow>(rows.map((row) => [row.id, row])),
    error: answers.find(({ error }) => error)?.error,
  };
}

export async function fetchUserProfileEventsBundle(
  userId: string,
): Promise<BackendResult<ProfileEventsBundle>> {
  const read = await beginMemberRead({
    feature: 'profile',
    action: 'fetchEventsBundle',
    expectedUserId: userId,
  });
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const answer = await client.rpc('get_my_profile_content');
  if (answer.error) return fail.fromDatabase(answer.error, { sourceStatus: 'fallback' });

  const content = readRecord(answer.data);
  const { events, error } = await fetchEventsByIds(client, listBundleEventIds(content));
  if (!account.isCurrent()) return fail.accountChanged();
  if (error)
    return fail.fromDatabase(error, { sourceStatus: 'fallback', message: 'profile_event_lookup_failed' });
  const bundle = buildProfileEventsBundle(userId, content, events);
  return createBackendSuccess({ ...bundle, posts: await attachCreators(client, bundle.posts) });
}
