/*
 * Changes the member's trip on the device first and then sends it to the backend. Each change is
 * built from the stored trip, stored as pending, sent, and finally settled with the backend's
 * answer, a failure mark or the previous trip. The profile store holds the one shared copy, which
 * may change during any wait, so answers are applied only if the trip they belong to is still
 * stored and the account is the same.
 */
import { PROFILE_SYNCED_LABEL } from '@i18n/copy/profileStatus';

import { invalidateOnModeContextChange, invalidateOnProfileUpdate } from '@/core/cache/invalidation';
import { captureAccount } from '@/core/session/account';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import {
  buildSaveTravelModeMutation,
  buildTurnOffTravelModeMutation,
  isSameTravelSaveForSync,
  rebaseTripEdits,
  reconcileTravelModeAfterCanonicalSync,
} from '@/domain/travel/travelModeSync';
import { createUuid } from '@/platform/identity/crypto';
import { saveTravelModeCanonical } from '@/services/travel/saveTravelMode';
import { cancelTravelModePrefetch, prefetchTravelModeDiscovery } from '@/services/travel/travelPrefetch';

import { readDiscoveryContextSnapshot } from '../geography/readDiscoveryContext';
import { useProfileStore } from '../profile/useProfileStore';

export type TravelSaveResult =
  /** If `synced` is false, the change is stored on the device and will be sent later. */
  | { ok: true; synced: boolean }
  /** "stale" means that another device changed the trip first. That newer trip is now shown. */
  | { ok: false; synced: false; message: 'profile_missing' | 'account_changed' | 'refused' | 'stale' };

const refuse = (message: Extract<TravelSaveResult, { ok: false }>['message']): TravelSaveResult => ({
  ok: false,
  synced: false,
  message,
});

export function getStoredTravelMode(): TravelModeState | undefined {
  return useProfileStore.getState().profile?.travelMode;
}

/**
 * Caches are invalidated only if the trip differs as a save, so a mere change of sync status
 * doesn't cause refetches.
 */
async function storeTrip(trip: TravelModeState): Promise<void> {
  // Must be read before setTravelMode replaces it, as the comparison and the previous city depend
  // on it.
  const previous = getStoredTravelMode();
  const { setTravelMode, saveProfileLocally } = useProfileStore.getState();
  const account = captureAccount();

  if (previous && !isSameTravelSaveForSync(previous, trip)) {
    invalidateOnModeContextChange({
      travelChanged: true,
      previousCityKey: readDiscoveryContextSnapshot(previous).backendCityKey,
      cityKey: readDiscoveryContextSnapshot(trip).backendCityKey,
      preserveDestinationFeedCache: trip.isActive,
    });
  }
  setTravelMode(trip);
  await saveProfileLocally();
  // The account may have changed during the local save, and the label would then appear for
  // another member.
  if (account.isCurrent() && !trip.syncPending)
    useProfileStore.setState({ lastSavedLabel: PROFILE_SYNCED_LABEL });
}

/**
 * Drops the outcome if the member has edited the trip since it was sent. If Miami was sent and
 * Boston is stored by the time the answer arrives, Boston stays.
 */
async function settleSave(sent: TravelModeState, outcome: TravelModeState): Promise<void> {
  const current = getStoredTravelMode();
  if (current && isSameTravelSaveForSync(current, sent)) await storeTrip(outcome);
}

/**
 * The trip must already be stored, or settleSave finds no match and ignores the outcome. A
 * fallback is the trip to return to if the backend refuses this one as invalid.
 */
export async function sendTravelSave(
  sent: TravelModeState,
  fallback?: TravelModeState,
): Promise<TravelSaveResult> {
  const account = captureAccount();
  const result = await saveTravelModeCanonical(sent);
  if (!account.isCurrent()) return refuse('account_changed');

  if (!result.ok) {
    // Only a validation error with a fallback undoes the change. Other failures, such as a lost
    // connection, keep the trip and mark it as pending, so that it can be sent again.
    const isRejected = result.error.code === 'VALIDATION_ERROR' && fallback !== undefined;
    await settleSave(sent, isRejected ? fallback : { ...sent, syncPending: true, syncStatus: 'failed' });
    // A kept change counts as a success that isn't synced yet, not as an error.
    return isRejected ? refuse('refused') : { ok: true, synced: false };
  }

  invalidateOnProfileUpdate();
  await settleSave(
    sent,
    reconcileTravelModeAfterCanonicalSync({ local: sent, remote: result.data.travelMode }),
  );
  if (!result.data.staleRejected) return { ok: true, synced: true };

  // If turning off was refused, the trip is still marked as pending. Reloading the profile replaces it with the newer
  // trip.
  await useProfileStore.getState().reloadProfile();
  return refuse('stale');
}

/**
 * Takes a function instead of a finished trip, so that the change is built from the trip stored at
 * that moment.
 */
async function applyAndSend(
  buildMutation: (previous: TravelModeState) => TravelModeState,
): Promise<TravelSaveResult> {
  const previous = getStoredTravelMode();
  if (!previous) return refuse('profile_missing');

  const account = captureAccount();
  const mutation = buildMutation(previous);
  // Stored before sending, so the member sees the change at once and it isn't lost without a
  // connection.
  await storeTrip(mutation);
  if (!account.isCurrent()) return refuse('account_changed');

  // Not awaited, so that loading the destination's content doesn't delay the save.
  if (mutation.isActive) void prefetchTravelModeDiscovery(mutation);
  else cancelTravelModePrefetch();
  return sendTravelSave(mutation, previous);
}

/** Keeps changes that another device has made to other parts of the trip. */
export async function persistTravelMode(draft: TravelModeState): Promise<TravelSaveResult> {
  if (!draft.isActive) return turnOffTravelMode();
  // Keep the trip as it was before the edit. The save overwrites it in the store, and it is needed
  // later to tell which parts the member changed.
  const before = getStoredTravelMode();
  const save = (trip: TravelModeState) =>
    applyAndSend((previous) => buildSaveTravelModeMutation(trip, previous, createUuid()));

  const result = await save(draft);
  // After a stale result the profile has been reloaded, so this is the other device's trip.
  const newest = getStoredTravelMode();
  if (result.ok || result.message !== 'stale' || !before || !newest) return result;
  const rebased = rebaseTripEdits(newest, before, draft);
  // Tried once only: if yet another change gets in first, the second stale result goes to the
  // caller.
  return rebased ? save(rebased) : result;
}

export function turnOffTravelMode(): Promise<TravelSaveResult> {
  return applyAndSend((previous) => {
    // Turning off again while an earlier turn-off is pending reuses its mutation id, so that both
    // attempts count as the same change. Otherwise a new id is created.
    const isRetry = !previous.isActive && previous.pendingOffRevision !== undefined;
    return buildTurnOffTravelModeMutation(previous, (isRetry && previous.clientMutationId) || createUuid());
  });
}
