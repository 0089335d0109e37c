import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';

export type MyRsvps = {
  /** The events with any RSVP of the member, including refused and pending requests. */
  answeredIds: readonly string[];
  /** Events that the member is going to. Excludes requests that the host hasn't approved. */
  goingIds: readonly string[];
};

export async function fetchMyRsvps(expectedUserId: string): Promise<BackendResult<MyRsvps>> {
  const read = await beginMemberRead({ feature: 'rsvp', action: 'fetchMyAnswers', expectedUserId });
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const { data, error } = await readWholeList((from, to) =>
    client
      .from('event_rsvps')
      .select('event_id, status, approval_status')
      .eq('user_id', expectedUserId)
      .order('event_id')
      .range(from, to),
  );
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return fail.fromDatabase(error);

  const isLetIn = (approval: string) => approval === 'auto_approved' || approval === 'approved';
  const going = data.filter(({ status, approval_status }) => status === 'going' && isLetIn(approval_status));
  return createBackendSuccess({
    answeredIds: data.map(({ event_id }) => event_id),
    goingIds: going.map(({ event_id }) => event_id),
  });
}
