import { delay } from '../async/timeout';
import { type BackendClient, getSupabaseSafe } from '../backend/client';
import { connectivityMessageFromUnknown } from '../backend/connectivity';
import { isMissingProcedureError, isNetworkError, readErrorCode } from '../backend/databaseErrors';
import { isBackendWritesEnabled } from '../backend/writeSwitch';
import { captureAccount } from '../session/account';
import { captureMessage } from '../telemetry/captureError';
import { logFeatureEvent } from '../telemetry/featureLog';
import { isUuid } from '../text/uuid';
import { describeInstallation } from './installation';

export const SESSION_TOUCH_RETRY_DELAYS_MS = [400, 1200];
export const SESSION_SERVER_FAILURE_BACKOFF_MS = [60_000, 120_000, 300_000];

export type TouchAction = 'heartbeat' | 'end';

type TouchFailure = { error: unknown; isTransient: boolean; httpStatus?: number };

/** Counts the failures since the last success. Only the first failure of each kind is reported. */
const newStreak = () => ({ networkFailures: 0, serverFailures: 0, pausedUntil: 0 });

let streak = newStreak();
let activeSessionId: string | null = null;
let isProcedureMissing = false;

export function hasOpenAppSession(): boolean {
  return activeSessionId !== null;
}

async function attemptTouch(client: BackendClient, action: TouchAction): Promise<TouchFailure | null> {
  try {
    const { data, error, status } = await client.rpc('touch_app_session', {
      ...(await describeInstallation()),
      p_session_id: activeSessionId,
      p_ended: action === 'end',
    });
    if (error) return { error, isTransient: isNetworkError(error), httpStatus: status };

    if (action === 'end') activeSessionId = null;
    else if (isUuid(data)) activeSessionId = data;
    streak = newStreak();
    return null;
  } catch (error) {
    const isTransient =
      error instanceof TypeError || isNetworkError(error) || !connectivityMessageFromUnknown(error);
    return { error, isTransient };
  }
}

/** Returns whether to report the failure. Only failures of the server pause the heartbeats. */
function countFailure({ isTransient }: TouchFailure): boolean {
  if (isTransient) {
    streak.networkFailures += 1;
    return streak.networkFailures === 1;
  }
  streak.serverFailures += 1;
  streak.pausedUntil =
    Date.now() + Math.max(...SESSION_SERVER_FAILURE_BACKOFF_MS.slice(0, streak.serverFailures));
  return streak.serverFailures === 1;
}

function handleFailure(failure: TouchFailure, action: TouchAction, requestMs: number): void {
  const { error, isTransient, httpStatus } = failure;
  if (isMissingProcedureError(error, 'touch_app_session')) {
    isProcedureMissing = true;
    const data = { code: readErrorCode(error) || null };
    logFeatureEvent({ feature: 'app_session', event: 'touch_app_session_not_deployed', level: 'warn', data });
  } else if (countFailure(failure)) {
    captureMessage(
      'app_session_touch_failed',
      isTransient ? 'NETWORK_ERROR' : 'SUPABASE_ERROR',
      {
        feature: 'app_session',
        source: 'appSessionTelemetryService.touchSession',
        action,
        requestMs,
        httpStatus,
      },
      error,
    );
  }
}

/** Never throws. */
export async function touchSession(action: TouchAction): Promise<void> {
  const client = getSupabaseSafe();
  const account = captureAccount();
  if (!client || !isUuid(account.userId) || isProcedureMissing || !isBackendWritesEnabled()) return;
  if (action === 'heartbeat' && Date.now() < streak.pausedUntil) return;

  const startedAt = Date.now();
  let failure = await attemptTouch(client, action);
  for (const delayMs of SESSION_TOUCH_RETRY_DELAYS_MS) {
    if (!failure?.isTransient) break;
    await delay(delayMs);
    if (!account.isCurrent()) return;
    failure = await attemptTouch(client, action);
  }
  if (failure && account.isCurrent()) handleFailure(failure, action, Date.now() - startedAt);
}
