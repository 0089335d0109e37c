import { useEffect } from 'react';

import type { BackendResult } from '@/core/backend/result';
import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import type { EventRoomPlan, EventRoomPlanType, PlanDetails } from '@/domain/event-room/roomPlan';
import { withoutBlockedMembers } from '@/domain/event-room/viewerFilters';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { subscribeToRoomChanges } from '@/services/event-room/roomChanges';
import {
  createEventRoomPlan,
  fetchEventRoomPlans,
  softDeleteEventRoomPlan,
} from '@/services/event-room/roomPlans';

import { useRoomResource } from './useRoomResource';

const without = (plans: EventRoomPlan[], planId: string) => plans.filter(({ id }) => id !== planId);

export function useEventRoomPlans(
  eventId: string,
  blockedUserIds: ReadonlySet<string>,
  festivalSessionId?: string,
) {
  const { data, isLoading, failure, refresh, apply } = useRoomResource(
    festivalSessionId ?? eventId,
    'plans',
    () => fetchEventRoomPlans(eventId, undefined, festivalSessionId),
    { reloadOn: [subscribeToForegroundReturn] },
  );
  const attemptId = useCreatePublishAttemptId();

  useEffect(() => subscribeToRoomChanges('plans', eventId, () => void refresh()), [eventId, refresh]);

  async function createPlan(
    planType: EventRoomPlanType,
    details: PlanDetails,
  ): Promise<BackendResult<EventRoomPlan>> {
    const id = attemptId.peekOrCreate();
    const result = await createEventRoomPlan({ id, eventId, planType, ...details });
    if (result.ok) {
      attemptId.clear();
      apply((plans) => [result.data, ...without(plans, result.data.id)]);
    }
    // The plan may have been stored although the response got lost. Reload the list to check.
    else if (result.error.code === 'NETWORK_ERROR') void refresh();
    return result;
  }

  async function removePlan(planId: string): Promise<BackendResult<unknown>> {
    if (attemptId.peekOrCreate() === planId) attemptId.clear();
    const result = await softDeleteEventRoomPlan(planId);
    if (result.ok) apply((plans) => without(plans, planId));
    // The plan may have been deleted anyway. Reload the list to check.
    else void refresh();
    return result;
  }

  return {
    plans: withoutBlockedMembers(data ?? [], blockedUserIds),
    isLoading,
    error: failure,
    refresh,
    createPlan,
    /** Call this before posting a different plan, so that it gets a new id. */
    forgetPlan: attemptId.clear,
    removePlan,
  };
}
