import { raceTimeout } from '@/core/async/timeout';
import { isUuid } from '@/core/text/uuid';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { unique } from '@/core/values/lists';
import type { RecentEventScenesSummary } from '@/domain/search/recentScenes';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  readRecentEventScenes,
  RECENT_EVENT_SCENES_MAX_IDS,
  type RecentEventScenesReadResult,
} from '@/services/search/recentEventScenes';

const READ_TIMEOUT_MS = 10_000;
const TIMED_OUT: RecentEventScenesReadResult = { ok: false, reason: 'failed' };

export function useRecentEventScenes(
  eventIds: readonly string[],
  enabled: boolean,
): ReadonlyMap<string, RecentEventScenesSummary> | undefined {
  const ids = unique(eventIds.filter(isUuid)).slice(0, RECENT_EVENT_SCENES_MAX_IDS).sort();
  const { data, error } = useScopedRead<ReadonlyMap<string, RecentEventScenesSummary>, string>(
    enabled && ids.length > 0 ? ids.join(',') : null,
    async () => {
      const request = new AbortController();
      const result = await raceTimeout(readRecentEventScenes(ids, request.signal), READ_TIMEOUT_MS, () => {
        request.abort();
        return TIMED_OUT;
      });
      return result.ok ? { ok: true, data: result.byEventId } : { ok: false, error: result.reason };
    },
    // When the list of events changes, some of them usually stay on screen. So keep the old data until the new data
    // arrives.
    { reloadOn: [subscribeToMinuteTicks], keepWithin: 'results' },
  );
  return error ? undefined : data;
}
