import { trimToNull } from '@/core/text/trim';

import { markTravelModeSynced } from './travelModeBackend';
import { clearActiveTravelTripFields, type TravelModeState } from './travelModeState';

const PENDING = { syncPending: true, syncStatus: 'pending' } as const;
const TRIP_FIELDS = [
  'isActive',
  'city',
  'state',
  'country',
  'cityKey',
  'lat',
  'lng',
  'timeZone',
  'startDate',
  'endDate',
] as const;

export function buildTurnOffTravelModeMutation(
  trip: TravelModeState,
  clientMutationId = trip.clientMutationId,
): TravelModeState {
  const revision = (trip.revision ?? 0) + 1;
  return {
    ...clearActiveTravelTripFields(trip),
    ...PENDING,
    revision,
    pendingOffRevision: revision,
    clientMutationId,
  };
}

/** An unconfirmed save may have reached the backend. So the next save needs a higher revision. */
export function buildSaveTravelModeMutation(
  draft: TravelModeState,
  previous: TravelModeState,
  clientMutationId: string,
): TravelModeState {
  const revision = (previous.revision ?? 0) + (previous.syncPending ? 1 : 0);
  return { ...draft, ...PENDING, revision, pendingOffRevision: undefined, clientMutationId };
}

export function isSameTravelSaveForSync(current: TravelModeState, sent: TravelModeState): boolean {
  if (current.revision !== undefined && sent.revision !== undefined && current.revision > sent.revision)
    return false;

  const currentId = trimToNull(current.clientMutationId);
  const sentId = trimToNull(sent.clientMutationId);
  return currentId && sentId
    ? currentId === sentId
    : TRIP_FIELDS.every((field) => current[field] === sent[field]);
}

const nameDestination = ({ cityKey, city }: TravelModeState) => cityKey ?? city;

/**
 * Merges this device's edits into the newest trip. Null if travel mode is off, or if another device has changed the
 * same fields.
 */
export function rebaseTripEdits(
  newest: TravelModeState,
  before: TravelModeState,
  edited: TravelModeState,
): TravelModeState | null {
  if (!newest.isActive || !before.isActive) return null;

  const { startDate, endDate, ...destination } = edited;
  const parts: [read: (trip: TravelModeState) => string | undefined, edit: Partial<TravelModeState>][] = [
    [nameDestination, destination],
    [(trip) => trip.startDate, { startDate }],
    [(trip) => trip.endDate, { endDate }],
  ];
  const edits = parts.filter(([read]) => read(edited) !== read(before));
  return edits.some(([read]) => read(newest) !== read(before))
    ? null
    : Object.assign({ ...newest }, ...edits.map(([, edit]) => edit));
}

/** If the member has turned the trip off here and the backend doesn't know it yet, the trip stays off. */
export function reconcileTravelModeAfterCanonicalSync({
  local,
  remote,
}: {
  local: TravelModeState;
  remote: TravelModeState;
}): TravelModeState {
  if (!local.isActive && remote.isActive) {
    const pendingOffRevision = local.pendingOffRevision ?? local.revision ?? 0;
    return {
      ...clearActiveTravelTripFields(local),
      ...PENDING,
      revision: Math.max(local.revision ?? 0, remote.revision ?? 0, pendingOffRevision),
      pendingOffRevision,
      clientMutationId: local.clientMutationId ?? remote.clientMutationId,
    };
  }

  return markTravelModeSynced({
    ...(local.isActive ? remote : clearActiveTravelTripFields(remote)),
    revision: remote.revision ?? local.revision,
    pendingOffRevision: undefined,
    clientMutationId: remote.clientMutationId ?? local.clientMutationId,
  });
}
