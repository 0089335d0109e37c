import { ensureSessionHydrated } from '@/core/session/sessionStore';
import { captureError } from '@/core/telemetry/captureError';
import { subscribeToAppState } from '@/platform/app/appState';
import { hydrateGuestDraftPending } from '@/services/onboarding/guestDraft';
import { onBackendProfileLoaded } from '@/stores/profile/profileLoader';

import { repairMissingFanPassportFromLocal, retryPendingGuestDraftSync } from './guestDraftSync';
import { watchOnboardingProgress } from './onboardingProgress';
import { useOnboardingStore } from './useOnboardingStore';

const report = (error: unknown) => captureError(error, { feature: 'onboarding', source: 'onboardingSync' });

export function startOnboardingSync(): () => void {
  Promise.all([hydrateGuestDraftPending(), ensureSessionHydrated(), useOnboardingStore.getState().hydrate()])
    .then(() => retryPendingGuestDraftSync())
    .catch(report);

  const stops = [
    watchOnboardingProgress(),
    onBackendProfileLoaded((profile) => void repairMissingFanPassportFromLocal(profile).catch(report)),
    subscribeToAppState((state) => {
      if (state === 'active') void retryPendingGuestDraftSync();
    }),
  ];
  return () => stops.forEach((stop) => stop());
}
