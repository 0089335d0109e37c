import { createEmitter } from '@/core/async/emitter';
import { createInFlight } from '@/core/async/inFlight';
import { createKeyedQueue } from '@/core/async/queue';
import { getSupabaseSafe } from '@/core/backend/client';
import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { currentSessionOwnerId } from '@/core/session/account';
import { type FestivalSession, mapFestivalSessionRow, withSaved } from '@/domain/festivals/festivalSession';

import { festivalScheduleCacheKey, readScheduleCopy, writeScheduleCopy } from './scheduleCopy';

/** If the schedule can't be loaded, the sessions come from the device's copy, if it has one. */
export type FestivalScheduleResult = { sessions: FestivalSession[]; fromCache: boolean; error?: string };

type SaveChange = { key: string; sessionId: string; saved: boolean };
type ScheduleRequest = { parentEventId: string; userId: string | null };

const ACCOUNT_CHANGED: FestivalScheduleResult = { sessions: [], fromCache: false, error: 'account_changed' };

const reads = createInFlight<FestivalScheduleResult>();
const copyWrites = createKeyedQueue();
const saveChanges = createEmitter<SaveChange>();

export const onFestivalSessionSaved = saveChanges.subscribe;

/** Row-level security returns only the viewer's own saves. Guests may not read `festival_session_saves` at all. */
async function queryProgramme({
  parentEventId,
  userId,
}: ScheduleRequest): Promise<FestivalSession[] | { error: string }> {
  const client = getSupabaseSafe();
  if (!client) return { error: 'offline' };

  const [programme, saves] = await Promise.all([
    client
      .from('festival_sessions')
      .select('*, social_rooms(id, is_archived), festival:watch_events(status)')
      .eq('parent_event_id', parentEventId)
      .order('starts_at'),
    userId
      ? client
          .from('festival_session_saves')
          .select('festival_session_id, festival_sessions!inner()')
          .eq('festival_sessions.parent_event_id', parentEventId)
      : null,
  ]);
  if (programme.error || saves?.error)
    return { error: (programme.error ?? saves?.error)?.message || 'schedule_lookup_failed' };

  const savedIds = new Set(saves?.data?.map((save) => save.festival_session_id));
  return programme.data.map(({ social_rooms: room, festival, ...row }) =>
    mapFestivalSessionRow(row, {
      festivalStatus: festival?.status,
      saved: savedIds.has(row.id),
      socialRoomId: room && !room.is_archived ? room.id : null,
    }),
  );
}

async function readFestivalSchedule(key: string, request: ScheduleRequest): Promise<FestivalScheduleResult> {
  // Changes made during the read are newer than its result, so apply them afterwards.
  const overtaking: SaveChange[] = [];
  const stopWatching = saveChanges.subscribe((change) => change.key === key && void overtaking.push(change));
  const answer = await queryProgramme(request);
  stopWatching();
  if (currentSessionOwnerId() !== request.userId) return ACCOUNT_CHANGED;

  if ('error' in answer) {
    const copy = await readScheduleCopy(key);
    return currentSessionOwnerId() === request.userId
      ? { sessions: copy ?? [], fromCache: copy !== null, ...answer }
      : ACCOUNT_CHANGED;
  }
  const sessions = overtaking.reduce(
    (list, { sessionId, saved }) => withSaved(list, sessionId, saved),
    answer,
  );
  await copyWrites.run(key, () => writeScheduleCopy(key, sessions));
  return { sessions, fromCache: false };
}

export function fetchFestivalSessionsForParent(request: ScheduleRequest): Promise<FestivalScheduleResult> {
  if (currentSessionOwnerId() !== request.userId) return Promise.resolve(ACCOUNT_CHANGED);
  const key = festivalScheduleCacheKey(request.parentEventId, request.userId);
  return reads.run(key, () => readFestivalSchedule(key, request));
}

export async function toggleFestivalSessionSave(
  session: Pick<FestivalSession, 'id' | 'parentEventId' | 'saved'>,
): Promise<BackendResult<{ saved: boolean }>> {
  const write = await beginWrite({ feature: 'festivals', action: 'toggle_save' });
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const saved = !session.saved;
  const row = { user_id: userId, festival_session_id: session.id };
  const saves = () => client.from('festival_session_saves');
  const { error } = await withTransientRetry(() =>
    saved ? saves().insert(row) : saves().delete().match(row),
  );
  if (error && !isUniqueViolation(error)) return fail.fromDatabase(error);

  const key = festivalScheduleCacheKey(session.parentEventId, userId);
  saveChanges.emit({ key, sessionId: session.id, saved });
  await copyWrites.run(key, async () => {
    const copy = await readScheduleCopy(key);
    if (copy) await writeScheduleCopy(key, withSaved(copy, session.id, saved));
  });
  return createBackendSuccess({ saved });
}
