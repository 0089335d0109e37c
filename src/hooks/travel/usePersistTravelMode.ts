import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { captureAccount } from '@/core/session/account';
import { readRecord } from '@/core/values/read';
import { pushRecentTravelDestination } from '@/domain/travel/recentDestinations';
import { buildTripFromForm, type TravelForm } from '@/domain/travel/travelForm';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import {
  DESTINATION_LOOKUP_FAILED,
  resolvePersistableTravelDestination,
} from '@/services/travel/destinationVerification';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';
import {
  getStoredTravelMode,
  persistTravelMode,
  type TravelSaveResult,
  turnOffTravelMode,
} from '@/stores/travel/persistTravelMode';

type Action = 'save' | 'turnOff';
type SaveFailure = 'failed' | 'stale' | 'destinationVerificationFailed';
type Attempt = { trip?: TravelModeState; result: TravelSaveResult };

function classifyThrown(error: unknown): SaveFailure {
  const { name, message } = readRecord(error);
  return message === DESTINATION_LOOKUP_FAILED || name === 'AbortError'
    ? 'destinationVerificationFailed'
    : 'failed';
}

function rememberDestination(trip: TravelModeState): void {
  const { profile, updateProfile, saveProfileLocally } = useProfileStore.getState();
  updateProfile({
    recentTravelDestinations: pushRecentTravelDestination(profile?.recentTravelDestinations ?? [], trip),
  });
  void saveProfileLocally();
}

async function verifyAndSave(form: TravelForm, previous: TravelModeState): Promise<Attempt> {
  const account = captureAccount();
  const selectedDestination =
    form.selectedDestination && (await resolvePersistableTravelDestination(form.selectedDestination));
  if (!account.isCurrent()) return { result: { ok: false, synced: false, message: 'account_changed' } };

  const trip = buildTripFromForm({ ...form, selectedDestination }, previous);
  return { trip, result: await persistTravelMode(trip) };
}

export function usePersistTravelMode() {
  const { t } = useAppTranslation();
  const { running: runningAction, attempt } = useSingleAttempt<Action>();
  const [failure, setFailure] = useState<SaveFailure | null>(null);

  async function store(action: Action, write: () => Promise<Attempt>): Promise<boolean> {
    setFailure(null);
    try {
      const { trip, result } = await write();
      if (result.ok) {
        if (trip) rememberDestination(trip);
        const saved = result.synced ? 'successSynced' : 'successLocal';
        showToast(t(`travelMode.save.${action === 'save' ? saved : 'turnedOff'}`));
      } else {
        setFailure(result.message === 'stale' ? 'stale' : 'failed');
      }
      return result.ok;
    } catch (error) {
      setFailure(classifyThrown(error));
      return false;
    }
  }

  async function run(action: Action, write: () => Promise<Attempt>): Promise<boolean> {
    if (useProfileStore.getState().isSaving) return false;
    let isStored = false;
    await attempt(action, async () => {
      isStored = await store(action, write);
    });
    return isStored;
  }

  return {
    runningAction,
    saveError: failure && t(`travelMode.save.${failure}`),
    onSaveTravelMode: (form: TravelForm, previous: TravelModeState) =>
      run('save', () => verifyAndSave(form, previous)),
    onTurnOffTravelMode: () =>
      run('turnOff', async () => ({ trip: getStoredTravelMode(), result: await turnOffTravelMode() })),
  };
}
