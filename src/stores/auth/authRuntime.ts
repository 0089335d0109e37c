import { hydrateAuthIntent } from '@/services/auth/authIntent';
import { watchBiometricBackgroundTime } from '@/services/auth/biometrics/biometricUnlock';
import { hydratePasswordRecoveryFlags } from '@/services/auth/recovery/recoveryFlags';
import { startOnboardingSync } from '@/stores/onboarding/onboardingSync';

import { watchRefusedSession } from './refusedSession';
import { subscribeSupabaseAuthSession } from './session';

export function startAuthRuntime(): () => void {
  void hydrateAuthIntent();
  void hydratePasswordRecoveryFlags();

  const stops = [
    subscribeSupabaseAuthSession(),
    watchRefusedSession(),
    watchBiometricBackgroundTime(),
    startOnboardingSync(),
  ];
  return () => stops.forEach((stop) => stop());
}
