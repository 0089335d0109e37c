import { isDevBuild } from '@config/settings';

import { scheduleIdleWork } from '@/core/async/idleWork';
import { hasRealBackendSession } from '@/core/session/authSession';
import { getAuthSession } from '@/core/session/sessionStore';
import { captureError } from '@/core/telemetry/captureError';
import { clamp } from '@/core/values/numbers';
import { type AppBootstrapResult, formatSessionBootstrapLog } from '@/domain/shell/sessionBootstrap';
import { hydrateGuestDraftPending } from '@/services/onboarding/guestDraft';
import { fetchRemoteOnboardingStatus } from '@/services/onboarding/remoteOnboardingStatus';
import { retryPendingGuestDraftSync } from '@/stores/onboarding/guestDraftSync';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { hydratePersistedProfilePreview } from '@/stores/profile/installProfile';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { refreshUserBootstrap } from '@/stores/profile/userBootstrap';

import { hydrateStartupStores, reportBootstrapFailure, withBootstrapLimit } from './hydrateStores';

const ROUTE_BUDGET_MS = 7000;
const MIN_STEP_MS = 1500;
const GUEST_DRAFT_LIMIT_MS = 5000;
const UNKNOWN: AppBootstrapResult = { profileStatus: 'unavailable', onboardingCompleted: null };

type Run = { startedAt: number; userId: string | null; guestDraftLoaded: Promise<void> };

let latestRun: Run | null = null;
let inFlight: { run: Run; result: Promise<AppBootstrapResult> } | null = null;
let last: { userId: string | null; result: AppBootstrapResult } | null = null;

const currentUserId = () => getAuthSession().userId ?? null;
const isCurrent = (run: Run) => run === latestRun && run.userId === currentUserId();
const hasOwnProfile = (userId: string | null) => useProfileStore.getState().profile?.id === userId;

function withinRouteBudget<T>(run: Run, step: string, work: Promise<T>): Promise<T | void> {
  const remainingMs = clamp(ROUTE_BUDGET_MS - (Date.now() - run.startedAt), MIN_STEP_MS, ROUTE_BUDGET_MS);
  return withBootstrapLimit(work, remainingMs, step).catch((error: unknown) =>
    reportBootstrapFailure(error, step),
  );
}

function inBackground(step: string, work: Promise<unknown>): void {
  work.catch((error: unknown) => reportBootstrapFailure(error, step));
}

function loadGuestDraft(): Promise<void> {
  return withBootstrapLimit(hydrateGuestDraftPending(), GUEST_DRAFT_LIMIT_MS, 'guestDraft.hydrate').catch(
    (error: unknown) => reportBootstrapFailure(error, 'guestDraft', 'onboarding'),
  );
}

async function confirmWithBackend(run: Run, userId: string): Promise<AppBootstrapResult> {
  await run.guestDraftLoaded;
  const status = await withinRouteBudget(run, 'fetchRemoteOnboardingStatus', fetchRemoteOnboardingStatus());
  if (!isCurrent(run)) return UNKNOWN;

  if (status?.profileLoaded) useOnboardingStore.getState().applyRemoteOnboardingStatus({ ...status, userId });
  const confirmedOnboardingStatus = status?.profileStatus === 'found' ? status : undefined;
  inBackground('refreshUnverifiedAccount', refreshUserBootstrap(userId, { confirmedOnboardingStatus }));

  if (!status) return UNKNOWN;
  const { profileStatus, completed, stepNumber } = status;
  return { profileStatus, onboardingCompleted: completed, onboardingStep: stepNumber };
}

async function inspectAccount(run: Run, userId: string): Promise<AppBootstrapResult> {
  await withinRouteBudget(run, 'hydratePersistedProfilePreview', hydratePersistedProfilePreview());
  if (!isCurrent(run)) return UNKNOWN;

  inBackground(
    'guestDraft',
    run.guestDraftLoaded.then(() => retryPendingGuestDraftSync()),
  );
  const { onboarded, state } = useOnboardingStore.getState();
  if (!onboarded || !hasOwnProfile(userId)) return confirmWithBackend(run, userId);

  // This device knows the member, so home opens without waiting for the network. Start these reads only after home is
  // shown.
  scheduleIdleWork(() => inBackground('refreshEstablishedAccount', refreshUserBootstrap(userId)));
  return { profileStatus: 'found', onboardingCompleted: true, onboardingStep: state.currentStep };
}

function describeRun({ userId }: Run): string {
  const { onboarded, state } = useOnboardingStore.getState();
  return formatSessionBootstrapLog({
    hasSession: userId !== null,
    profileLoaded: hasOwnProfile(userId),
    onboardingCompleted: onboarded,
    onboardingStep: state.currentStep,
  });
}

async function perform(run: Run): Promise<AppBootstrapResult> {
  let result = UNKNOWN;
  try {
    await hydrateStartupStores();
    run.userId = hasRealBackendSession(getAuthSession()) ? currentUserId() : null;
    if (run.userId) result = await inspectAccount(run, run.userId);
    else await run.guestDraftLoaded;
    if (isDevBuild) console.log(describeRun(run));
  } catch (error) {
    captureError(error, { feature: 'auth', source: 'bootstrapAppSession' });
  }

  if (inFlight?.run === run) inFlight = null;
  if (isCurrent(run)) last = { userId: run.userId, result };
  return run.userId === currentUserId() ? result : UNKNOWN;
}

export function bootstrapAppSession(
  force = false,
  { abandonInFlight = false } = {},
): Promise<AppBootstrapResult> {
  const userId = currentUserId();
  if (inFlight?.run.userId === userId && !abandonInFlight) return inFlight.result;
  inFlight = null;
  if (!force && last?.userId === userId) return Promise.resolve(last.result);

  const run = { startedAt: Date.now(), userId, guestDraftLoaded: loadGuestDraft() };
  latestRun = run;
  inFlight = { run, result: perform(run) };
  return inFlight.result;
}

/** Null unless the member has finished onboarding meanwhile, for example in the tab that a sign-up link opened. */
export async function findFinishedOnboarding(): Promise<AppBootstrapResult | null> {
  const { completed } = await fetchRemoteOnboardingStatus();
  if (!completed) return null;
  // The start-up read may still be running, with the profile from before the answers.
  void useProfileStore.getState().reloadProfile();
  return bootstrapAppSession(true);
}

export function getLastAppBootstrapResult(): AppBootstrapResult | null {
  return last?.result ?? null;
}
