import { t } from '@i18n/i18n';

import { singleFlight } from '@/core/async/inFlight';
import { retryOnReconnect } from '@/core/realtime/reconnection';

import { useProfileStore } from '../profile/useProfileStore';
import { showToast } from '../shell/useAppToastStore';
import { getStoredTravelMode, sendTravelSave } from './persistTravelMode';

/** Sends the save unchanged, so that the backend can recognise a save that it already has, or one that is outdated. */
const resendWaitingTrip = singleFlight(async () => {
  const trip = getStoredTravelMode();
  if (!trip?.syncPending) return;

  const result = await sendTravelSave(trip);
  // No screen waits for this result, but the member must learn why their trip has changed.
  if (!result.ok && result.message === 'stale') showToast(t('travelMode.save.stale'));
});

export function startTravelModeRetry(): () => void {
  const stops = [
    retryOnReconnect(resendWaitingTrip),
    useProfileStore.subscribe((state, previous) => {
      const hasLoaded =
        state.profile?.id !== previous.profile?.id || (previous.isLoading && !state.isLoading);
      if (hasLoaded) void resendWaitingTrip();
    }),
  ];
  return () => stops.forEach((stop) => stop());
}
