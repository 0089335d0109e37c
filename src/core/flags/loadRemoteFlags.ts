import { singleFlight } from '../async/inFlight';
import { getSupabaseSafe } from '../backend/client';
import { captureError } from '../telemetry/captureError';
import { MINUTE_MS } from '../time/durations';
import { replaceRemoteFeatureFlags } from './remoteFlags';

const MAX_AGE_MS = 5 * MINUTE_MS;

let loadedAt = -Infinity;

const fetchFlags = singleFlight(async () => {
  try {
    const answer = await getSupabaseSafe()?.from('app_feature_flags').select('key, enabled');
    if (!answer?.data) return;
    loadedAt = Date.now();
    replaceRemoteFeatureFlags(new Map(answer.data.map(({ key, enabled }) => [key, enabled])));
  } catch (error) {
    captureError(error instanceof Error ? error : new Error('remote_flags_fetch_failed'), {
      feature: 'app',
      source: 'remoteFeatureFlags.fetchFlags',
    });
  }
});

/** Never throws. A failed load keeps the previous values. */
export async function loadRemoteFeatureFlags(force = false): Promise<void> {
  if (force || Date.now() - loadedAt > MAX_AGE_MS) await fetchFlags();
}
