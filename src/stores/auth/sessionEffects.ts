import { scheduleIdleWork } from '@/core/async/idleWork';
import { raceTimeout } from '@/core/async/timeout';
import { runBeforeSigningOut } from '@/core/session/signingOut';
import { readOnAirSession } from '@/services/live/host/onAirSession';
import { isNativePushEnabled } from '@/services/notifications/pushPermission';

import { useSignInProgress } from './signInProgress';

/** Adds the welcome message, due reminders and the announcement of a new release to the inbox. */
export async function keepUpInbox(): Promise<void> {
  await import('@/services/notifications/inboxUpkeep')
    .then(({ runInboxUpkeep }) => runInboxUpkeep())
    .catch(() => undefined);
}

/**
 * These effects run each time the app applies a session, even after a token refresh. So each effect must check whether
 * it needs to run again.
 */
const SIGNED_IN_EFFECTS: (() => Promise<unknown>)[] = [
  async () => (await import('@/core/usage/appStateTelemetryService')).recordAppState('open'),
  async () => (await import('@/services/social/contacts/ownContactHashes')).syncOwnContactHashes(),
  // During a sign-in, skip this. The sign-in updates the inbox itself, after the profile row has been created.
  async () => {
    const { started, ended } = useSignInProgress.getState();
    if (started === ended) await keepUpInbox();
  },
];

/** These effects run while the member is still signed in, because they send requests as that member. */
const SIGNING_OUT_EFFECTS: (() => Promise<unknown>)[] = [
  async () => (await import('@/core/usage/appSessionTelemetryService')).stopAppSessionTracking(),
  async () =>
    isNativePushEnabled() &&
    (await import('@/services/notifications/pushDevice')).deactivateCurrentNotificationDevice(),
  runBeforeSigningOut,
  // End a broadcast of another tab now. That tab is signed out too, and couldn't end the broadcast afterwards.
  async () => {
    const sessionId = await readOnAirSession();
    if (sessionId) await (await import('@/services/live/liveSessionEnding')).endPulseLiveSession(sessionId);
  },
];

const SIGNING_OUT_TIMEOUT_MS = 3000;

export function startSignedInEffects(): void {
  scheduleIdleWork(() => void Promise.allSettled(SIGNED_IN_EFFECTS.map((effect) => effect())));
}

export async function runSigningOutEffects(): Promise<void> {
  const effects = Promise.allSettled(SIGNING_OUT_EFFECTS.map((effect) => effect()));
  await raceTimeout(effects, SIGNING_OUT_TIMEOUT_MS, () => undefined);
}
