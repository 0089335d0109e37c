import { scheduleIdleWork } from '@/core/async/idleWork';
import { raceTimeout } from '@/core/async/timeout';
import { runBeforeSigningOut } from '@/core/session/signingOut';
import { readOnAirSession } from '@/services/live/host/onAirSession';
import { isNativePushEnabled } from '@/services/notifications/pushPermission';

import { useSignInProgress } from './signInProgress';

type Member = { userId: string; email?: string };

/** Has the inbox brought up to date. A member who has just got a profile finds their welcome there. */
export async function keepUpInbox(): Promise<void> {
  await import('@/services/notifications/inboxUpkeep')
    .then(({ runInboxUpkeep }) => runInboxUpkeep())
    .catch(() => undefined);
}

/** Run for every applied session, a refreshed token included, so each skips repeats by itself. */
const SIGNED_IN_EFFECTS: ((member: Member) => Promise<unknown>)[] = [
  async () => (await import('@/core/usage/appStateTelemetryService')).recordAppState('open'),
  async () => (await import('@/services/social/contacts/ownContactHashes')).syncOwnContactHashes(),
  // A sign-in ends with it, once there is a profile to write to.
  async () => {
    const { started, ended } = useSignInProgress.getState();
    if (started === ended) await keepUpInbox();
  },
];

/** Run while the member is still signed in, and can still tell the backend that they are leaving. */
const SIGNING_OUT_EFFECTS: (() => Promise<unknown>)[] = [
  async () => (await import('@/core/usage/appSessionTelemetryService')).stopAppSessionTracking(),
  async () =>
    isNativePushEnabled() &&
    (await import('@/services/notifications/pushDevice')).deactivateCurrentNotificationDevice(),
  runBeforeSigningOut,
  // Another tab may be on the air. It is signed out as well, and cannot end its broadcast then.
  async () => {
    const sessionId = await readOnAirSession();
    if (sessionId) await (await import('@/services/live/liveSessionEnding')).endPulseLiveSession(sessionId);
  },
];

const SIGNING_OUT_TIMEOUT_MS = 3000;

/** None of them is urgent, so they let the first screen go ahead. */
export function startSignedInEffects(member: Member): void {
  scheduleIdleWork(() => void Promise.allSettled(SIGNED_IN_EFFECTS.map((effect) => effect(member))));
}

/** A slow network delays signing out only briefly. */
export async function runSigningOutEffects(): Promise<void> {
  const effects = Promise.allSettled(SIGNING_OUT_EFFECTS.map((effect) => effect()));
  await raceTimeout(effects, SIGNING_OUT_TIMEOUT_MS, () => undefined);
}
