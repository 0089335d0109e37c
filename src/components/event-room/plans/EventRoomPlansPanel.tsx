import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  type EventRoomPlanType,
  filterEventRoomPlansForFestivalSession,
  type PlanDetails,
} from '@/domain/event-room/roomPlan';
import { useMemberPress } from '@/hooks/auth/useMemberPress';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useEventRoomPlans } from '@/hooks/event-room/useEventRoomPlans';
import { showAppAlert } from '@/platform/feedback/alerts';
import { showToast } from '@/stores/shell/useAppToastStore';

import { PaneScroll } from '../PaneScroll';
import { PlanCard } from './PlanCard';
import { PlanComposer, type PlanDraftDefaults } from './PlanComposer';

type EventRoomPlansPanelProps = PlanDraftDefaults & {
  eventId: string;
  blockedUserIds: ReadonlySet<string>;
  festivalSessionId?: string;
  /** Each new value opens the composer for a new plan, but only if the viewer is signed in. */
  planRequests?: number;
};

export function EventRoomPlansPanel({
  eventId,
  blockedUserIds,
  festivalSessionId,
  planRequests = 0,
  ...defaults
}: EventRoomPlansPanelProps) {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const { isLoading, error, refresh, createPlan, forgetPlan, removePlan, ...room } = useEventRoomPlans(
    eventId,
    blockedUserIds,
    festivalSessionId,
  );
  const plans = filterEventRoomPlansForFestivalSession(room.plans, festivalSessionId);
  const [isComposing, setIsComposing] = useState(Boolean(defaults.initialDraftKind && viewerId));
  const [answeredRequests, setAnsweredRequests] = useState(planRequests);
  if (planRequests !== answeredRequests) {
    setAnsweredRequests(planRequests);
    if (viewerId) setIsComposing(true);
  }
  const startPlan = useMemberPress(`plan:${eventId}`, () => setIsComposing(true), {
    actionType: 'comment',
    targetId: eventId,
  });

  async function post(planType: EventRoomPlanType, details: PlanDetails) {
    const result = await createPlan(planType, { ...details, festivalSessionId });
    if (result.ok) setIsComposing(false);
    return result.ok ? null : result.error.userMessage;
  }

  function cancel() {
    forgetPlan();
    setIsComposing(false);
  }

  async function remove(planId: string) {
    const result = await removePlan(planId);
    if (!result.ok) showToast(result.error.userMessage);
  }

  function confirmRemoval(planId: string) {
    showAppAlert(t('eventRoom.plans.removeTitle'), t('comments.deleteBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('common.remove'), style: 'destructive', onPress: () => void remove(planId) },
    ]);
  }

  return (
    <PaneScroll testID="event-room-plans">
      {isComposing ? (
        <PlanComposer {...defaults} onPost={post} onCancel={cancel} />
      ) : (
        <OvActionButton label={t('eventRoom.plans.start')} onPress={startPlan} />
      )}
      <InlineError message={error} onRetry={() => void refresh()} />
      {isLoading && <LoadingState variant="spinner" />}
      {plans.length === 0 && !isLoading && !error && !isComposing && (
        <EmptyState
          variant="card"
          icon="calendar-outline"
          title={t('eventRoom.plans.emptyTitle')}
          body={t('eventRoom.plans.emptyBody')}
        />
      )}
      {plans.map((plan) => (
        <PlanCard
          key={plan.id}
          plan={plan}
          timeZone={defaults.timeZone}
          viewerId={viewerId}
          onRemove={plan.userId === viewerId ? () => confirmRemoval(plan.id) : undefined}
        />
      ))}
    </PaneScroll>
  );
}
