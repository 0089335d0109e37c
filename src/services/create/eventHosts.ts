import type { PostgrestError } from '@supabase/supabase-js';

import { isMissingReference, isPermissionError, isUniqueViolation } from '@/core/backend/databaseErrors';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isOneOf } from '@/core/values/read';
import { type CreateCoHostPerson, listedEventHostUserIds } from '@/domain/create/coHosts';

import { logCreatePublishDev } from './createPublishLog';

/** What a listed co-host may do. Editing stays with the creator. */
const CO_HOST_RIGHTS = { role: 'host', can_manage_guests: true, can_send_blasts: true };

export async function insertEventHostOwner(
  { client, userId, fail }: MemberOperation,
  eventId: string,
): Promise<BackendErrorResult | null> {
  const { error } = await client
    .from('event_hosts')
    .insert({ event_id: eventId, user_id: userId, role: 'owner' });
  if (!error || isUniqueViolation(error)) return null;
  return fail.withCode('SUPABASE_ERROR', error.message, {
    cause: error,
    userMessage: 'outcomes.eventHostingFailed',
    logData: { eventId },
  });
}

/** Makes hosts of the people listed, and takes it back from those who no longer are. Answers who can't be one. */
export async function syncListedEventHosts(
  { client, userId, fail }: MemberOperation,
  eventId: string,
  people: readonly CreateCoHostPerson[],
): Promise<BackendResult<CreateCoHostPerson[]>> {
  const listed = listedEventHostUserIds({ ownerUserId: userId, people });
  const failure = (error: PostgrestError) =>
    fail.fromDatabase(error, {
      userMessage: 'outcomes.eventCoHostsFailed',
      logData: { eventId },
    });
  const removal = await client
    .from('event_hosts')
    .delete()
    .match({ event_id: eventId, role: 'host' })
    .not('user_id', 'in', `(${listed.join()})`);
  if (removal.error) return failure(removal.error);

  const refused: string[] = [];
  for (const hostId of listed) {
    const { error } = await client
      .from('event_hosts')
      .insert({ event_id: eventId, user_id: hostId, ...CO_HOST_RIGHTS });
    if (!error || isUniqueViolation(error)) continue;
    // One who stepped down is refused, and stays away. One who closed their account is gone.
    if (!isPermissionError(error) && !isMissingReference(error)) return failure(error);
    logCreatePublishDev('listed_host_setup_failed', eventId, error);
    refused.push(hostId);
  }
  return createBackendSuccess(people.filter(({ userId: id }) => isOneOf(id, refused)));
}
