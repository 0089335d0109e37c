import { t } from '@i18n/i18n';

import { withTimeout } from '@/core/async/timeout';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { captureError } from '@/core/telemetry/captureError';
import { showAppAlert } from '@/platform/feedback/alerts';

import {
  authenticateWithBiometrics,
  biometricUnlockLabel,
  getSupportedBiometricTypes,
  isBiometricAvailable,
} from './biometricPrompt';
import {
  getBiometricPromptAsked,
  getBiometricUnlockEnabledForUser,
  setBiometricLockOnOpen,
  setBiometricPromptAsked,
  setBiometricUnlockEnabled,
} from './biometricSettings';
import { grantBiometricSessionUnlock } from './biometricUnlock';

const VERIFICATION_TIMEOUT_MS = 15_000;
const NAVIGATION_SETTLE_MS = 500;

const isOwner = (userId: string) => userId === resolveAuthSessionUserIdFromStore();

function report(error: unknown): void {
  captureError(error, { feature: 'auth', action: 'biometric_enrollment' });
}

async function enrol(userId: string): Promise<void> {
  if (!isOwner(userId)) return;

  const check = await withTimeout(authenticateWithBiometrics(), VERIFICATION_TIMEOUT_MS).catch(() => null);
  if (!check?.ok || !isOwner(userId)) return;

  await setBiometricUnlockEnabled(true, userId);
  if (isOwner(userId)) await setBiometricLockOnOpen(false);
  if (isOwner(userId)) grantBiometricSessionUnlock(userId);
}

function tellOfFailure(error: unknown): void {
  report(error);
  showAppAlert(t('outcomes.couldNotSave'));
}

export async function offerBiometricUnlockEnrollment(userId: string): Promise<void> {
  if (!isOwner(userId) || !(await isBiometricAvailable())) return;
  if ((await getBiometricUnlockEnabledForUser(userId)) || (await getBiometricPromptAsked())) return;

  const biometric = biometricUnlockLabel(await getSupportedBiometricTypes());
  if (!isOwner(userId)) return;

  // Record this first, so that an offer that was never answered isn't shown again.
  await setBiometricPromptAsked(true);
  if (!isOwner(userId)) return;

  showAppAlert(
    t('auth.biometricEnrollmentTitle', { biometric }),
    t('auth.biometricEnrollmentBody', { biometric }),
    [
      { text: t('auth.biometricEnrollmentNotNow'), style: 'cancel' },
      { text: t('auth.biometricEnrollmentEnable'), onPress: () => void enrol(userId).catch(tellOfFailure) },
    ],
  );
}

export function scheduleBiometricEnrollmentOffer(userId: string): void {
  setTimeout(() => void offerBiometricUnlockEnrollment(userId).catch(report), NAVIGATION_SETTLE_MS);
}
