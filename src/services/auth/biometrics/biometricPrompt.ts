import { t } from '@i18n/i18n';

import { raceTimeout } from '@/core/async/timeout';
import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { MINUTE_MS } from '@/core/time/durations';
import { getPlatformName } from '@/platform/app/appInfo';
import {
  type BiometricType,
  hasEnrolledBiometrics,
  listBiometricTypes,
  promptBiometrics,
} from '@/platform/identity/biometrics';

import type { BiometricLockReason } from './biometricUnlock';

export type BiometricPromptResult = { ok: true } | { ok: false; cancelled: boolean; message: string };

const PROMPT_TIMEOUT_MS = MINUTE_MS;
const CANCEL_ERRORS = ['user_cancel', 'system_cancel'];

export function isBiometricAvailable(): Promise<boolean> {
  return hasEnrolledBiometrics().catch(() => false);
}

export async function getSupportedBiometricTypes(): Promise<BiometricType[]> {
  const available = await isBiometricAvailable();
  const types = available ? await listBiometricTypes().catch(() => []) : [];
  console.log('[biometric]', { available, types });
  return types;
}

export function biometricUnlockLabel(types: readonly BiometricType[]): string {
  const isApple = getPlatformName() === 'ios';
  if (isApple && types.includes('face')) return 'Face ID';
  if (types.includes('fingerprint')) return isApple ? 'Touch ID' : t('auth.biometric.fingerprint');
  return t(types.includes('face') ? 'auth.biometric.face' : 'auth.biometric.generic');
}

export function biometricUnlockSubtitle(lock: {
  lockReason: BiometricLockReason | null;
  label: string;
}): string {
  if (lock.lockReason === 'idle_timeout') return t('auth.biometric.timedOut');
  if (lock.lockReason === 'session_expired') return t('auth.biometric.mismatched');
  return t('auth.biometric.useToUnlock', { label: lock.label });
}

export async function authenticateWithBiometrics(): Promise<BiometricPromptResult> {
  const prompt = promptBiometrics({
    promptMessage: t('auth.biometric.prompt'),
    cancelLabel: t('common.cancel'),
  });
  const answer = await raceTimeout(prompt, PROMPT_TIMEOUT_MS, () => ({
    success: false,
    error: 'timeout',
  })).catch((error: unknown) => ({ success: false, error: connectivityMessageFromUnknown(error) }));

  const cancelled = CANCEL_ERRORS.includes(answer.error ?? '');
  console.log('[biometric]', { unlock: cancelled ? { cancelled } : { success: answer.success } });
  return answer.success
    ? { ok: true }
    : { ok: false, cancelled, message: answer.error || 'biometric_failed' };
}
