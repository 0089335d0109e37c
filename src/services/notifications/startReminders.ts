/*
 * Asks the backend to create the member's reminders and reports how many were inserted. One
 * factory builds both exported functions, which differ only in the database procedure and the
 * action name used for failures.
 */
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';

type ReminderRequest = 'request_my_event_start_reminders' | 'request_my_team_match_reminders';

/** Without this request, a scheduled job creates the same reminders, but later. */
const requestReminders = (procedure: ReminderRequest, action: string) =>
  neverThrowing(
    { feature: 'notifications', message: `${action}_failed` },
    async (expectedUserId?: string): Promise<BackendResult<{ inserted: number }>> => {
      const write = await beginWrite({
        feature: 'notifications',
        action,
        kind: 'notification',
        expectedUserId,
      });
      // A write that can't begin is returned as it is, before any procedure runs.
      if (!write.ok) return write;
      const { data, error } = await write.data.client.rpc(procedure);
      // The client returns a database error instead of throwing it, so it must be checked before
      // the count is used.
      return error ? write.data.fail.fromDatabase(error) : createBackendSuccess({ inserted: data });
    },
  );

export const ensureUserEventStartReminders = requestReminders(
  'request_my_event_start_reminders',
  'ensure_user_event_start_reminders',
);

export const ensureUserTeamMatchReminders = requestReminders(
  'request_my_team_match_reminders',
  'ensure_user_team_match_reminders',
);
