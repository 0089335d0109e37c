import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';

type ReminderRequest = 'request_my_event_start_reminders' | 'request_my_team_match_reminders';

/** Requests reminders now. Otherwise, a scheduled job creates the same ones a few minutes later. */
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
      if (!write.ok) return write;
      const { data, error } = await write.data.client.rpc(procedure);
      return error ? write.data.fail.fromDatabase(error) : createBackendSuccess({ inserted: data });
    },
  );

/** Creates the reminders that are due for the member's events. */
export const ensureUserEventStartReminders = requestReminders(
  'request_my_event_start_reminders',
  'ensure_user_event_start_reminders',
);

/** Creates the reminders that are due for matches of the member's teams. */
export const ensureUserTeamMatchReminders = requestReminders(
  'request_my_team_match_reminders',
  'ensure_user_team_match_reminders',
);
