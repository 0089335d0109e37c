import type { PostgrestSingleResponse } from '@supabase/supabase-js';

import { getSupabaseSafe } from '@/core/backend/client';
import { createFailures } from '@/core/backend/failures';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { findRefusal } from '@/core/backend/refusals';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { firstNonBlank } from '@/core/text/trim';
import type { ProfileCard } from '@/domain/messages/dmMessage';
import { NAME_REFUSALS } from '@/domain/profile/nameRefusals';
import { isCrewMessagingEnabled } from '@/services/event-room/chatState';

import { fetchProfilesByIds } from './messageReads';

const label = { feature: 'crews', action: 'crews' };
export const groupFailures = createFailures(label);
const REFUSALS = {
  ...NAME_REFUSALS,
  group_full: 'outcomes.crewFull',
} as const;
const REFUSED = /not_allowed|blocked|admin_required|not_a_group_member|invite_not_pending/i;

type Query<Answer> = (operation: MemberOperation) => PromiseLike<PostgrestSingleResponse<Answer>>;

export async function sendCrewRequest<Answer>(
  begin: typeof beginWrite,
  isValid: boolean,
  query: Query<Answer>,
): Promise<BackendResult<Answer>> {
  if (isValid && !isCrewMessagingEnabled()) {
    return groupFailures.withCode('SCHEMA_UNAVAILABLE', 'crew_feature_disabled');
  }
  return sendGroupRequest(begin, isValid, query);
}

/**
 * For actions on existing groups. All builds show the chats of a member's groups, so leaving, muting and managing them
 * must work in all builds.
 */
export async function sendGroupRequest<Answer>(
  begin: typeof beginWrite,
  isValid: boolean,
  query: Query<Answer>,
): Promise<BackendResult<Answer>> {
  if (!isValid) return groupFailures.invalid('invalid_crew_input', { recoverable: false });
  const operation = await begin({ ...label, kind: 'dm' });
  if (!operation.ok) return operation;

  const { data, error } = await query(operation.data);
  if (!operation.data.account.isCurrent()) return operation.data.fail.accountChanged();
  if (!error) return createBackendSuccess(data);
  const refusal = findRefusal(REFUSALS, error);
  if (refusal) return groupFailures.invalid(refusal[0], { recoverable: false, userMessage: refusal[1] });
  if (error.code === '42501' || REFUSED.test(error.message)) {
    return groupFailures.withCode('RLS_DENIED', error.message, {
      recoverable: false,
      userMessage: 'outcomes.crewNotPermitted',
      cause: error,
    });
  }
  return operation.data.fail.fromDatabase(
    error,
    begin === beginWrite ? { userMessage: 'outcomes.crewUpdateFailed' } : {},
  );
}

export const groupService = <Args extends unknown[], Data>(
  service: (...args: Args) => Promise<BackendResult<Data>>,
) => neverThrowing({ feature: 'crews', message: 'crew_rpc_failed', code: 'NETWORK_ERROR' }, service);

export async function readGroupCards(userIds: string[]): Promise<ReadonlyMap<string, ProfileCard>> {
  const client = getSupabaseSafe();
  return client ? fetchProfilesByIds(client, userIds) : new Map<string, ProfileCard>();
}

export const nameOnCard = (card: ProfileCard | undefined) =>
  firstNonBlank(card?.display_name, card?.username);
