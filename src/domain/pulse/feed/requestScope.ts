/*
 * Turns the settings of a feed request into one string, so that requests for the same content can
 * be recognised by comparing text. Values that don't affect the request are left out, and the rest
 * are brought to a common form.
 */
import { isFiniteNumber } from '@/core/values/read';

type PulseFeedScope = {
  cityKey?: string | null;
  cityName?: string | null;
  userId?: string | null;
  travelActive: boolean;
  travelStartDate?: string;
  travelEndDate?: string;
  queryMode?: 'city' | 'geo';
  lat?: number | null;
  lng?: number | null;
  bbox?: Record<'south' | 'north' | 'west' | 'east', number> | null;
  locationRevision?: number;
};

const toWord = (text?: string | null) => text?.trim().toLowerCase();
/** Rounds to about 100 metres, so that small changes of the position don't start a new load. */
const toDegrees = (value?: number | null) => (isFiniteNumber(value) ? value.toFixed(3) : null);

export function buildPulseFeedRequestScope({
  travelActive,
  queryMode = 'city',
  ...scope
}: PulseFeedScope): string {
  // Travel dates count only during a trip, and the position only in `geo` mode, so leftover values
  // don't change the string.
  const trip: Partial<PulseFeedScope> = travelActive ? scope : {};
  const { lat, lng, bbox }: Partial<PulseFeedScope> = queryMode === 'geo' ? scope : {};
  // The order is fixed, and JSON writes undefined as null inside an array, so a missing value
  // still holds its place. Latitudes 25.7616 and 25.7621 both give "25.762".
  return JSON.stringify([
    toWord(scope.cityKey),
    toWord(scope.cityName),
    scope.userId ?? 'guest',
    travelActive,
    trip.travelStartDate,
    trip.travelEndDate,
    queryMode,
    toDegrees(lat),
    toDegrees(lng),
    bbox && [bbox.south, bbox.north, bbox.west, bbox.east].map(toDegrees),
    scope.locationRevision,
  ]);
}
