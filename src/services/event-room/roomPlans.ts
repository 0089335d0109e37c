import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import type { BackendClient } from '@/core/backend/client';
import { isMissingTableError, isNetworkError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { beginRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import {
  type EventRoomPlan,
  type EventRoomPlanType,
  mapPlanRow,
  type PlanDetails,
  toPlanColumns,
} from '@/domain/event-room/roomPlan';
import { CHAT_POLICY_BLOCKED_MESSAGE } from '@/domain/messages/chatPolicy';
import { fetchMemberCards } from '@/services/pulse/cards/memberCards';
import { beginPublicationAttempt } from '@/services/pulse/content/publications';

const COLUMNS =
  'id, event_id, user_id, plan_type, title, body, meeting_label, meeting_at, max_group_size, festival_session_id, visibility, created_at, updated_at';
const feature = 'event_room';

const retryable = (userMessage: TranslationKey) => ({ sourceStatus: 'fallback', userMessage }) as const;
const final = (userMessage: TranslationKey) => ({ ...retryable(userMessage), recoverable: false }) as const;

const LOAD_FAILED = retryable('outcomes.plansLoadFailed');
const CREATE_FAILED = retryable('outcomes.planCreateFailed');

async function withAuthors(client: BackendClient, plans: EventRoomPlan[]): Promise<EventRoomPlan[]> {
  const cards = await fetchMemberCards(
    client,
    plans.map(({ userId }) => userId),
  );
  return plans.map((plan) => {
    const card = cards.get(plan.userId);
    return {
      ...plan,
      authorDisplayName: card?.displayName,
      authorUsername: card?.username,
      authorAvatarUrl: card?.avatarUrl,
    };
  });
}

/** Row-level security returns only plans for audiences that include the reader. */
export async function fetchEventRoomPlans(
  eventId: string,
  limit = 50,
  festivalSessionId?: string,
): Promise<BackendResult<EventRoomPlan[]>> {
  const label = { feature, action: 'fetch_plans' };
  const fail = createFailures(label);
  if (!isUuid(eventId)) return fail.invalid('event_room_id_invalid', final('outcomes.plansOpenFailed'));
  const read = beginRead(label);
  if (!read.ok) return { ...read, error: { ...read.error, userMessage: t('outcomes.plansUnavailable') } };

  const { client } = read.data;
  const { data, error } = await client
    .from('event_room_plans')
    .select(COLUMNS)
    .match({ event_id: eventId, ...(festivalSessionId && { festival_session_id: festivalSessionId }) })
    .is('deleted_at', null)
    .order('created_at', { ascending: false })
    .limit(limit);
  if (isMissingTableError(error))
    return fail.withCode(
      'FEATURE_UNAVAILABLE',
      'event_room_plans_table_missing',
      final('outcomes.plansNotForEvent'),
    );
  if (error)
    return fail.fromDatabase(error, { ...LOAD_FAILED, unreachable: 'event_room_plans_fetch_failed' });

  const plans = data.flatMap((row) => mapPlanRow(row) ?? []);
  if (plans.length < data.length)
    return fail.withCode('SUPABASE_ERROR', 'event_room_plan_receipt_invalid', LOAD_FAILED);
  return createBackendSuccess(await withAuthors(client, plans));
}

/** Posting again with the same `id` updates the stored plan. */
export async function createEventRoomPlan({
  id,
  eventId,
  planType,
  ...details
}: PlanDetails & { id?: string; eventId: string; planType: EventRoomPlanType }): Promise<
  BackendResult<EventRoomPlan>
> {
  const label = { feature, action: 'create_plan' };
  if (!isBackendWritesEnabled()) {
    return createFailures(label).withCode('WRITES_DISABLED', 'backend_writes_disabled', {
      recoverable: false,
      userMessage: 'outcomes.planWritesOff',
    });
  }
  const write = await beginWrite(label);
  if (!write.ok) return write;

  const { client, account, fail } = write.data;
  if (!isUuid(eventId)) return fail.invalid('event_room_plan_invalid', final('outcomes.planNotCreatedShort'));

  const { publicationId, attempt } = beginPublicationAttempt(id);
  const { data, error } = await withTransientRetry(() =>
    client.rpc('post_event_room_plan', {
      p_id: publicationId,
      p_attempt: attempt,
      p_plan: { event_id: eventId, ...toPlanColumns(planType, details) },
    }),
  );
  if (isMissingTableError(error))
    return fail.withCode(
      'FEATURE_UNAVAILABLE',
      'event_room_plans_table_missing',
      final('outcomes.plansNotYet'),
    );
  // The plan may have been stored although the response got lost.
  if (isNetworkError(error)) {
    return fail.withCode(
      'NETWORK_ERROR',
      'event_room_plan_create_unconfirmed',
      retryable('outcomes.planUnconfirmed'),
    );
  }
  if (error?.message.includes('blocked_by_policy'))
    return fail.invalid(error.message, final(CHAT_POLICY_BLOCKED_MESSAGE));
  if (error) return fail.withCode('SUPABASE_ERROR', error.message, { ...CREATE_FAILED, cause: error });

  const stored = mapPlanRow(data);
  if (!stored) return fail.withCode('SUPABASE_ERROR', 'event_room_plan_map_failed', CREATE_FAILED);
  const [plan = stored] = await withAuthors(client, [stored]);
  return account.isCurrent()
    ? createBackendSuccess(plan)
    : fail.accountChanged('event_room_plan_account_changed');
}

export async function softDeleteEventRoomPlan(id: string): Promise<BackendResult<{ id: string }>> {
  const write = await beginWrite({ feature, action: 'remove_plan' });
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  if (!isUuid(id))
    return fail.invalid('event_room_plan_delete_invalid', final('outcomes.planNotRemovedShort'));

  const { error, count } = await client
    .from('event_room_plans')
    .update({ deleted_at: nowIso() }, { count: 'exact' })
    .match({ id, user_id: userId })
    .is('deleted_at', null);
  if (error)
    return fail.fromDatabase(error, {
      ...retryable('outcomes.planNotRemovedShort'),
      unreachable: 'event_room_plan_removal_failed',
    });
  if (count !== 1)
    return fail.notFound('event_room_plan_removal_unconfirmed', retryable('outcomes.planRemovalUnconfirmed'));
  return createBackendSuccess({ id });
}
