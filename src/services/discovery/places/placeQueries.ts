import type { BackendClient } from '@/core/backend/client';
import type { JsonObject } from '@/domain/events/rowValues';

export type PlaceSource =
  | 'watch_places'
  | 'public_place_cards'
  | 'public_verified_venue_cards'
  | 'launch_ranked_watch_places';

export function selectPublicPlaces(client: BackendClient, source: PlaceSource, columns = '*') {
  // The views contain only listed places.
  return source === 'watch_places'
    ? client.from(source).select<string, JsonObject>(columns).eq('is_listed', true)
    : client.from(source).select<string, JsonObject>(columns);
}

export type PlaceQuery = ReturnType<typeof selectPublicPlaces>;

export async function readPlacesOrCards(client: BackendClient, narrow: (query: PlaceQuery) => PlaceQuery) {
  const table = await narrow(selectPublicPlaces(client, 'watch_places'));
  if (!table.error) return table;
  const cards = await narrow(selectPublicPlaces(client, 'public_place_cards'));
  return cards.error ? table : cards;
}
