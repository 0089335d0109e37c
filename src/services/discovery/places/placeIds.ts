import type { BackendClient } from '@/core/backend/client';
import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import { readStringList } from '@/core/values/read';
import {
  buildBoxArgs,
  buildBoxFilter,
  GET_WATCH_PLACE_IDS_IN_BBOX_RPC,
  isBboxEligibleForWatchPlaceIdsRpc,
  NEARBY_WATCH_PLACE_ID_LIMIT,
} from '@/domain/discovery/boxRpc';
import type { BoundingBox } from '@/domain/geography/boundingBox';

import { type PlaceSource, selectPublicPlaces } from './placeQueries';

type PlaceIdsAnswer = {
  ids: string[];
  source: 'rpc' | 'direct' | 'public_place_cards';
  rpcSkipReason?: 'rpc_missing' | 'rpc_error' | 'bbox_exceeds_limit';
};

async function fetchWatchPlaceIdsFromTable(client: BackendClient, source: PlaceSource, bbox: BoundingBox) {
  const { data } = await selectPublicPlaces(client, source, 'id')
    .or(buildBoxFilter(bbox))
    .limit(NEARBY_WATCH_PLACE_ID_LIMIT);
  return data && readStringList(data.map(({ id }) => id));
}

export async function fetchWatchPlaceIdsInBbox(
  client: BackendClient,
  bbox: BoundingBox,
): Promise<PlaceIdsAnswer> {
  let rpcSkipReason: PlaceIdsAnswer['rpcSkipReason'] = 'bbox_exceeds_limit';
  if (isBboxEligibleForWatchPlaceIdsRpc(bbox)) {
    const { data, error } = await client.rpc(GET_WATCH_PLACE_IDS_IN_BBOX_RPC, {
      ...buildBoxArgs(bbox),
      p_limit: NEARBY_WATCH_PLACE_ID_LIMIT,
    });
    if (!error) return { ids: data.map(({ id }) => id), source: 'rpc' };
    rpcSkipReason = isMissingProcedureError(error) ? 'rpc_missing' : 'rpc_error';
  }

  const direct = await fetchWatchPlaceIdsFromTable(client, 'watch_places', bbox);
  if (direct) return { ids: direct, source: 'direct', rpcSkipReason };
  const cards = await fetchWatchPlaceIdsFromTable(client, 'public_place_cards', bbox);
  return { ids: cards ?? [], source: 'public_place_cards', rpcSkipReason };
}
