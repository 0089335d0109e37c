import { getOsVersion } from '@/platform/app/appInfo';

import { type BackendClient, getSupabaseSafe } from '../backend/client';
import { isMissingProcedureError, readErrorCode } from '../backend/databaseErrors';
import { isBackendWritesEnabled } from '../backend/writeSwitch';
import { getBuildInfo } from '../build/buildInfo';
import { resolveAuthSessionUserIdFromStore } from '../session/account';
import { captureMessage } from '../telemetry/captureError';
import { logFeatureEvent } from '../telemetry/featureLog';
import { normalizeUnknownError } from '../telemetry/runtimeError';
import { HOUR_MS } from '../time/durations';
import { cleanVersion, describeInstallation } from './installation';

export const APP_OPEN_MIN_INTERVAL_MS = HOUR_MS;

type RecordedState = 'open' | 'sign_in';

let lastRecorded: { userId: string; at: number } | undefined;
let isProcedureMissing = false;

async function send(client: BackendClient, state: RecordedState): Promise<void> {
  const { runtimeVersion, updateId } = getBuildInfo();
  const { error } = await client.rpc('record_app_state', {
    ...(await describeInstallation()),
    p_runtime_version: cleanVersion(runtimeVersion),
    p_update_id: cleanVersion(updateId),
    p_os_version: cleanVersion(getOsVersion()),
    p_signed_in: state === 'sign_in',
  });
  if (error) throw error;
}

export async function recordAppState(state: RecordedState, { now = Date.now() } = {}): Promise<void> {
  const client = getSupabaseSafe();
  const userId = resolveAuthSessionUserIdFromStore();
  if (!client || !userId || isProcedureMissing || !isBackendWritesEnabled()) return;

  const previous = lastRecorded;
  if (state === 'open' && previous?.userId === userId && now - previous.at < APP_OPEN_MIN_INTERVAL_MS) return;

  // Set this before sending, so that nothing more is sent if the app is opened again during the request.
  lastRecorded = { userId, at: now };
  try {
    await send(client, state);
  } catch (error) {
    if (isMissingProcedureError(error, 'record_app_state')) {
      isProcedureMissing = true;
      const data = { code: readErrorCode(error) || null };
      logFeatureEvent({ feature: 'app_state', event: 'record_app_state_not_deployed', level: 'warn', data });
      return;
    }
    lastRecorded = previous;
    const code = normalizeUnknownError(error).code === 'NETWORK_ERROR' ? 'NETWORK_ERROR' : 'SUPABASE_ERROR';
    captureMessage('app_state_record_failed', code, { feature: 'app_state', action: state }, error);
  }
}
