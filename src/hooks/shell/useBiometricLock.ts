import { useEffect, useState } from 'react';

import { isCurrentSessionOwner } from '@/core/session/account';
import { captureError } from '@/core/telemetry/captureError';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { authenticateWithBiometrics } from '@/services/auth/biometrics/biometricPrompt';
import {
  grantBiometricSessionUnlock,
  isBiometricSessionUnlocked,
  revokeBiometricSessionUnlock,
} from '@/services/auth/biometrics/biometricUnlock';
import { type BiometricLock, evaluateBiometricLock } from '@/services/shell/biometricLock';

import { useForegroundRealtimeReconnect } from './useForegroundRealtimeReconnect';

type Verdict = { userId: string; occasion: string; lock: BiometricLock };

export function useBiometricLock(isAtEntrance: boolean) {
  const userId = useSessionOwnerId();
  const occasion = `${useForegroundRealtimeReconnect()}:${isAtEntrance}`;
  const [verdict, setVerdict] = useState<Verdict | null>(null);

  useEffect(() => {
    if (!userId) return revokeBiometricSessionUnlock();
    let isWanted = true;
    void evaluateBiometricLock(userId)
      .catch((error: unknown): BiometricLock => {
        captureError(error, { feature: 'auth', source: 'BiometricUnlockGate.evaluate' });
        return isBiometricSessionUnlocked(userId) ? 'unlocked' : 'background_timeout';
      })
      .then((lock) => isWanted && lock && setVerdict({ userId, occasion, lock }));
    return () => {
      isWanted = false;
    };
  }, [userId, occasion]);

  /** Returns false only if the check failed, so that the screen shows an error. Cancelling isn't an error. */
  async function unlock(): Promise<boolean> {
    const answer = await authenticateWithBiometrics();
    if (!answer.ok) return answer.cancelled;
    if (userId && isCurrentSessionOwner(userId)) {
      grantBiometricSessionUnlock(userId);
      setVerdict({ userId, occasion, lock: 'unlocked' });
    }
    return true;
  }

  function resolveLock(): BiometricLock | 'checking' {
    if (!userId || isAtEntrance) return 'unlocked';
    const own = verdict?.userId === userId ? verdict : null;
    if (own && (own.occasion === occasion || own.lock !== 'unlocked')) return own.lock;
    // Show nothing private until it is known whether the app must be locked.
    return isBiometricSessionUnlocked(userId) ? 'unlocked' : 'checking';
  }

  return { lock: resolveLock(), unlock };
}
