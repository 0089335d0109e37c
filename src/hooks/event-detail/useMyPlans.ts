import { withTimeout } from '@/core/async/timeout';
import { SECOND_MS } from '@/core/time/durations';
import { nowIso } from '@/core/time/instants';
import { buildMyPlans, type MyPlanItem } from '@/domain/event-detail/plans/myPlans';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchMyPlansSnapshot } from '@/services/event-detail/myPlansSnapshot';

export type MyPlansState =
  | { phase: 'loading' | 'error' }
  | { phase: 'ready'; items: MyPlanItem[]; isOutdated: boolean };

const WATCHDOG_MS = 12 * SECOND_MS;

async function readPlans(userId: string): Promise<MyPlanItem[]> {
  const request = new AbortController();
  try {
    const result = await withTimeout(fetchMyPlansSnapshot(userId, request.signal), WATCHDOG_MS);
    if (!result.ok || result.sourceStatus !== 'backend') throw new Error('my_plans_unavailable');
    return buildMyPlans(userId, result.data, nowIso());
  } finally {
    request.abort();
  }
}

export function useMyPlans() {
  const userId = useSessionOwnerId();
  const { value, status, reload } = useScopedValue(userId, () => readPlans(userId ?? ''), useWhileOpen());
  const state: MyPlansState = value
    ? { phase: 'ready', items: value, isOutdated: status === 'outdated' }
    : { phase: status === 'loading' ? 'loading' : 'error' };
  return { state, reload: userId ? () => void reload() : undefined };
}
