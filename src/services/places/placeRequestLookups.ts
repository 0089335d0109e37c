/*
 * Finds out whether a requested place is already known, as a public place or as an open candidate,
 * and answers with its id or null. The name searches work in two stages: the database narrows the
 * rows by name and area, then isRequestedPlace picks the match. Candidates are looked up by
 * provider id, then by key, then by name.
 */
import type { BackendClient } from '@/core/backend/client';
import { containsPattern, quoteFilterList } from '@/core/backend/filters';
import { isUuid } from '@/core/text/uuid';
import { buildCandidateKey, readProviderPlaceId } from '@/domain/places/requests/candidateRow';
import type { PlaceRequestInput } from '@/domain/places/requests/placeRequest';
import {
  isRequestedPlace,
  listRequestCityKeys,
  NEAR_DEGREES,
  readRequestPosition,
} from '@/domain/places/requests/requestMatching';

// A failed lookup counts as no match. The database's unique keys still prevent real duplicates.

const MATCH_COLUMNS = 'id, name, city_key, lat, lng';
/**
 * The limit applies before isRequestedPlace sees the rows, so a match beyond the first 12 would be
 * missed. That is why the area filter has to be narrow.
 */
const NAMESAKE_LIMIT = 12;
const UNREVIEWED_STATUSES = ['user_submitted', 'pending_review', 'needs_review'];

/** Searches only nearby. Otherwise, a chain's branches elsewhere could fill the few rows that are read. */
function nearRequestFilter(request: PlaceRequestInput): string {
  // One metro can have several city keys, so a request for one city can match a place stored under
  // its neighbour.
  const inMetro = `city_key.in.${quoteFilterList(listRequestCityKeys(request))}`;
  const position = readRequestPosition(request);
  if (!position) return inMetro;

  const near = (axis: 'lat' | 'lng') =>
    `${axis}.gte.${position[axis] - NEAR_DEGREES},${axis}.lte.${position[axis] + NEAR_DEGREES}`;
  // The comma between the two groups means "or". A row matches if it lies inside the box around
  // the request, or if it has no latitude but is in the metro. A namesake in the same metro with
  // coordinates outside the box is left out.
  return `and(${near('lat')},${near('lng')}),and(lat.is.null,${inMetro})`;
}

export async function findPublicPlaceId(
  client: BackendClient,
  request: PlaceRequestInput,
): Promise<string | null> {
  // A linked id in UUID form is the answer without a query. With any other linked id, the search
  // by name still runs.
  if (request.linkedWatchPlaceId && isUuid(request.linkedWatchPlaceId)) return request.linkedWatchPlaceId;

  const { data } = await client
    .from('watch_places')
    .select(MATCH_COLUMNS)
    .eq('submission_status', 'active')
    .is('merged_into_place_id', null)
    .ilike('name', containsPattern(request.name))
    .or(nearRequestFilter(request))
    .limit(NAMESAKE_LIMIT);
  return data?.find((row) => isRequestedPlace(request, row))?.id ?? null;
}

async function findByProviderId(client: BackendClient, request: PlaceRequestInput): Promise<string | null> {
  const providerId = readProviderPlaceId(request);
  // Without a provider id there is nothing to compare, so the next lookup takes over.
  if (!providerId) return null;

  const { data } = await client
    .from('candidate_places')
    .select('id')
    .eq('source_place_id', providerId)
    .limit(1);
  return data?.[0]?.id ?? null;
}

/** Candidate keys can contain their author's id, so only the server may read them. */
async function findByKey(client: BackendClient, candidateKey: string): Promise<string | null> {
  const { data } = await client.rpc('find_open_candidate_place', { p_candidate_key: candidateKey });
  return data;
}

async function findByName(client: BackendClient, request: PlaceRequestInput): Promise<string | null> {
  const { data } = await client
    .from('candidate_places')
    .select(MATCH_COLUMNS)
    .in('review_status', UNREVIEWED_STATUSES)
    .ilike('name', containsPattern(request.name))
    .or(nearRequestFilter(request))
    .limit(NAMESAKE_LIMIT);
  return data?.find((row) => isRequestedPlace(request, row))?.id ?? null;
}

/** Row-level security hides rejected candidates, so members can request such a place again. */
export async function findOpenCandidateId(
  client: BackendClient,
  request: PlaceRequestInput,
  userId: string,
): Promise<string | null> {
  // Each lookup starts only if the one before it found nothing, so a match by provider id costs a
  // single query.
  return (
    (await findByProviderId(client, request)) ??
    (await findByKey(client, buildCandidateKey(request, userId))) ??
    (await findByName(client, request))
  );
}
