export type TravelDestinationSource = 'registry' | 'geocoded';
type TravelSyncStatus = 'pending' | 'synced' | 'failed';

/** A cleared field is undefined, never an empty text. */
export type TravelModeState = {
  isActive: boolean;
  city?: string;
  cityKey?: string;
  state?: string;
  /** `normalizeTravelModeDestination` removes the country of a US city in the registry, because its state is enough. */
  country?: string;
  /** The first and last day (YYYY-MM-DD, both included) in the destination's calendar. */
  startDate?: string;
  endDate?: string;
  lat?: number;
  lng?: number;
  timeZone?: string;
  destinationSource?: TravelDestinationSource;
  imageUrl?: string;
  /** Compared with the backend's revision. An absent revision counts as 0. */
  revision?: number;
  /** The revision of a turn-off that the backend has not confirmed yet. */
  pendingOffRevision?: number;
  clientMutationId?: string;
  syncPending?: boolean;
  syncStatus?: TravelSyncStatus;
};

export type TravelDateWindow = { startDate: string; endDate: string };

export type RecentTravelDestination = Pick<
  TravelModeState,
  'state' | 'country' | 'cityKey' | 'destinationSource' | 'lat' | 'lng'
> & {
  city: string;
  savedAt: string;
};

export function clearActiveTravelTripFields(trip: TravelModeState): TravelModeState {
  const { revision, pendingOffRevision, clientMutationId, syncPending, syncStatus } = trip;
  return { isActive: false, revision, pendingOffRevision, clientMutationId, syncPending, syncStatus };
}
