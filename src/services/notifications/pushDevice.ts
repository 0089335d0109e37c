/*
 * Keeps the device's push registration in step with the signed-in account. Registering fetches a
 * token, stores it on the device with the user id, and then sends it to the database; the stored
 * pair is what allows the registration to be retired later. The upkeep first retires a
 * registration that belongs to someone else and then registers the current member. Deactivation is
 * meant to run before sign-out, and uses `leaving` to hold back registrations for that account.
 */
import { buildSettings } from '@config/build';

import { createInFlight } from '@/core/async/inFlight';
import { raceTimeout } from '@/core/async/timeout';
import { getSupabaseSafe } from '@/core/backend/client';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getBuildInfo } from '@/core/build/buildInfo';
import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { captureAccount, currentSessionOwnerId } from '@/core/session/account';
import {
  type AuthAccountGeneration,
  ensureSessionHydrated,
  getAuthAccountGeneration,
  getAuthSession,
  subscribeToAccountChange,
} from '@/core/session/sessionStore';
import { readStoredJson } from '@/core/storage/storedJson';
import { captureError, captureMessage } from '@/core/telemetry/captureError';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { MINUTE_MS } from '@/core/time/durations';
import { isRecord } from '@/core/values/read';
import { getPlatformName } from '@/platform/app/appInfo';
import { ensureAndroidPushChannel, fetchPushToken } from '@/platform/notifications/pushNotifications';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { getPushPermissionState, isNativePushEnabled } from './pushPermission';

const PUSH_TOKEN_STORAGE_KEY = '@lumaroo/push_token_v1';
const SYNC_INTERVAL_MS = 5 * MINUTE_MS;
const REGISTRATION_WAIT_MS = 1500;

type Registration = { token: string; userId: string };

const registrations = createInFlight<string | null>();
/** The account that is signing out. Don't register the device for it any more. */
let leaving: AuthAccountGeneration | null = null;
/**
 * With `-Infinity`, the time since the last sync is infinite, so the first sync is due at once.
 */
let lastSync = { generation: null as AuthAccountGeneration | null, at: -Infinity };

export const upsertNotificationDevice = neverThrowing(
  { feature: 'notifications', message: 'device_upsert_failed' },
  async ({ token, userId }: Registration): Promise<BackendResult<{ deviceId: string }>> => {
    const write = await beginWrite({
      feature: 'notifications',
      action: 'upsert_notification_device',
      kind: 'notification',
      expectedUserId: userId,
    });
    if (!write.ok) return write;

    const { client, account, fail } = write.data;
    const { version, buildNumber } = getBuildInfo();
    const { data, error } = await client.rpc('upsert_notification_device', {
      p_expo_push_token: token,
      p_platform: getPlatformName(),
      p_app_version: version,
      p_build_number: buildNumber,
    });
    if (!account.isCurrent()) return fail.accountChanged('device_registration_session_changed');
    if (error) return fail.fromDatabase(error);
    // Without an id in the answer there is no proof of a registration, so this counts as a
    // failure.
    return isUuid(data)
      ? createBackendSuccess({ deviceId: data })
      : fail.withCode('SUPABASE_ERROR', 'device_upsert_missing_id');
  },
);

async function register(): Promise<string | null> {
  const account = captureAccount();
  const { userId } = account;
  // A function and not a value, because the answer can change during each wait below: the account
  // may switch or begin to sign out.
  const mayRegister = () => account.isCurrent() && leaving !== account.generation;
  const context = { feature: 'notifications', action: 'register_push_token' };
  if (!isUuid(userId) || !isNativePushEnabled() || !mayRegister()) return null;
  if (!buildSettings.pushProjectId) {
    captureMessage('push_token_project_id_missing', 'UNKNOWN_RUNTIME_ERROR', context);
    return null;
  }

  try {
    await ensureAndroidPushChannel();
    const token = trimToNull(await fetchPushToken(buildSettings.pushProjectId));
    if (!token) captureMessage('push_token_empty', 'UNKNOWN_RUNTIME_ERROR', context);
    // Nothing has been stored or sent yet, so stopping here leaves nothing to undo.
    if (!token || !mayRegister()) return null;

    // Store the token before registering. If the response gets lost, the device may still be registered, and signing
    // out must be able to undo that.
    await keyValueStorage.setItem(PUSH_TOKEN_STORAGE_KEY, JSON.stringify({ token, userId }));
    const device = await upsertNotificationDevice({ token, userId });
    // Null doesn't prove that the device is unregistered. The member may have begun to leave
    // during the call, and then the stored pair is used to retire it.
    return device.ok && mayRegister() ? token : null;
  } catch (error) {
    captureError(error, context);
    return null;
  }
}

/**
 * The account generation is the key, so that one account's registration isn't shared with the
 * next, and deactivation can find the one under way.
 */
export function registerPushToken(): Promise<string | null> {
  return registrations.run(String(getAuthAccountGeneration()), register);
}

async function syncNotificationDeviceIfNeeded(): Promise<void> {
  const generation = getAuthAccountGeneration();
  // Four minutes after a successful sync, the same account is skipped. Another account is synced
  // at once.
  if (lastSync.generation === generation && Date.now() - lastSync.at < SYNC_INTERVAL_MS) return;
  // Reading the permission takes a moment, so make sure that the account is still the same.
  if ((await getPushPermissionState()) !== 'granted' || generation !== getAuthAccountGeneration()) return;
  // Only a success is remembered. A failed registration is tried again at the next upkeep, without
  // waiting five minutes.
  if (await registerPushToken()) lastSync = { generation, at: Date.now() };
}

async function readRegistration(): Promise<Registration | null> {
  const stored = await readStoredJson(PUSH_TOKEN_STORAGE_KEY, {
    feature: 'notifications',
    source: 'pushDevice.read',
  });
  // Anything but a complete pair counts as no registration, because retiring needs both the token
  // and the user id.
  if (!isRecord(stored)) return null;
  const [token, userId] = [trimToNull(stored.token), trimToNull(stored.userId)];
  return token && userId ? { token, userId } : null;
}

/** The database asks for the push token instead of a session, so this also works after signing out. */
async function retire({ token, userId }: Registration): Promise<void> {
  const client = getSupabaseSafe();
  if (!client) return;
  const { error } = await client.rpc('retire_notification_device', {
    p_expo_push_token: token,
    p_user_id: userId,
  });
  // If this fails, for example offline, keep the registration on the device and try again later.
  if (!error && (await readRegistration())?.userId === userId) {
    // The pair was read again after the request, because another member may have registered
    // meanwhile. Their entry must stay, or it couldn't be retired later.
    await keyValueStorage.removeItem(PUSH_TOKEN_STORAGE_KEY);
  }
}

export async function deactivateCurrentNotificationDevice(): Promise<void> {
  if (!isNativePushEnabled()) return;
  // Set this before the first wait, so that a registration under way stops at its next
  // `mayRegister` check.
  leaving = getAuthAccountGeneration();
  const underWay = registrations.get(String(leaving));
  // The registration under way may be about to store its token, which the read below should find.
  // After 1.5 seconds, go on without it so that a hanging request can't block the sign-out.
  if (underWay) await raceTimeout(underWay, REGISTRATION_WAIT_MS, () => null);
  const registration = await readRegistration();
  if (registration) await retire(registration);
}

async function settleDevice(): Promise<void> {
  // Until the session is loaded, a missing owner doesn't say that nobody is signed in.
  await ensureSessionHydrated();
  const owner = currentSessionOwnerId();
  // While offline, the session may be unconfirmed. That doesn't count as signed out.
  const isKnown = owner !== null || getAuthSession().resolution === 'resolved';
  const registration = await readRegistration();
  // Retire before syncing. A new registration overwrites the stored pair, and the previous
  // member's could then no longer be retired.
  if (registration && isKnown && registration.userId !== owner) await retire(registration);
  if (owner) await syncNotificationDeviceIfNeeded();
}

/** Also runs while nobody is signed in, because the previous member may have signed out offline. */
export function startPushDeviceUpkeep(): () => void {
  if (!isNativePushEnabled()) return () => undefined;
  // Nobody waits for this promise, so errors must be caught here or they would become unhandled
  // rejections.
  const settle = () =>
    void settleDevice().catch((error: unknown) =>
      captureError(error, { feature: 'push', source: 'pushDevice.settle' }),
    );
  // Run once right away, because a registration left over from an earlier start of the app
  // triggers neither subscription.
  settle();
  const stops = [subscribeToForegroundReturn(settle), subscribeToAccountChange(settle)];
  return () => stops.forEach((stop) => stop());
}
