import { isFiniteNumber } from '@/core/values/read';

import { sanitizeIncoherentTravelDates } from './travelLifecycle';
import { clearActiveTravelTripFields } from './travelModeState';
import type { TravelModeState } from './travelModeState';

const revisionOf = (trip: TravelModeState) => trip.revision ?? 0;

/**
 * Merges the trips while the backend hasn't confirmed yet that the member turned travel mode off. An older trip from
 * the backend must not turn it on again.
 */
function resolvePendingTurnOff(
  remote: TravelModeState,
  local: TravelModeState,
  offRevision: number,
): TravelModeState {
  const revision = Math.max(revisionOf(remote), revisionOf(local));

  if (remote.isActive) {
    if (revisionOf(remote) > offRevision) return { ...remote, pendingOffRevision: undefined };
    return {
      ...clearActiveTravelTripFields(local),
      revision,
      syncPending: local.syncPending ?? true,
      syncStatus: local.syncStatus === 'failed' ? 'failed' : 'pending',
    };
  }
  if (revisionOf(remote) < offRevision) return clearActiveTravelTripFields(local);
  return {
    ...clearActiveTravelTripFields(remote),
    revision,
    pendingOffRevision: undefined,
    clientMutationId: remote.clientMutationId ?? local.clientMutationId,
    syncPending: false,
    syncStatus: 'synced',
  };
}

function chooseTrip(remote: TravelModeState, local: TravelModeState): TravelModeState {
  if (!local.isActive && isFiniteNumber(local.pendingOffRevision)) {
    return resolvePendingTurnOff(remote, local, local.pendingOffRevision);
  }
  if (local.syncPending || local.syncStatus === 'pending' || local.syncStatus === 'failed') {
    return local.isActive ? local : clearActiveTravelTripFields(local);
  }
  // A member's own turn-off has a higher revision. So if the revisions are equal, this device has never held the trip,
  // or has ended it because of a wrong clock.
  const isLeading = local.isActive && revisionOf(local) === revisionOf(remote);
  return isLeading || revisionOf(local) > revisionOf(remote) ? local : remote;
}

/** Chooses between the backend's trip and the one on the device. */
export function retainLocalTravelModeAuthority(
  remote: TravelModeState,
  local: TravelModeState | null | undefined,
): TravelModeState {
  return sanitizeIncoherentTravelDates(local ? chooseTrip(remote, local) : remote);
}
