import { type BackendResult, mapBackendResult } from '@/core/backend/result';
import { nowIso } from '@/core/time/instants';
import { buildMyPlans, type MyPlanItem } from '@/domain/event-detail/plans/myPlans';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchMyPlansSnapshot } from '@/services/event-detail/myPlansSnapshot';
import { onContentRsvpChanged } from '@/services/social/contentEvents';

export type MyEventRoom = Pick<MyPlanItem, 'event'> & { rsvpStatus: NonNullable<MyPlanItem['rsvpStatus']> };

async function readRooms(memberId: string): Promise<BackendResult<MyEventRoom[]>> {
  const snapshot = await fetchMyPlansSnapshot(memberId, new AbortController().signal);
  return mapBackendResult(snapshot, (plans) =>
    buildMyPlans(memberId, plans, nowIso()).flatMap(({ event, group, rsvpStatus }) =>
      group === 'upcoming' && rsvpStatus ? [{ event, rsvpStatus }] : [],
    ),
  );
}

export function useMyEventRooms() {
  const memberId = useConfirmedMemberId();
  return useScopedRead(memberId, () => readRooms(memberId ?? ''), useWhileOpen([onContentRsvpChanged]));
}
