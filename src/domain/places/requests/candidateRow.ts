import type { LatLng } from '@/core/geo/distance';
import { stableHash } from '@/core/text/hash';
import { slugify } from '@/core/text/slug';
import { trimToNull } from '@/core/text/trim';
import { roundTo } from '@/core/values/numbers';
import { joinLine } from '@/domain/events/labels/displayText';

import type { PlaceRequestInput, PlaceRequestType } from './placeRequest';
import { readRequestPosition } from './requestMatching';

const MAX_SLUG_LENGTH = 48;

const SOURCE_NAMES: Partial<Record<PlaceRequestType, string>> = {
  event_place_request: 'Create scene request',
  venue_promotion_request: 'Venue promotion request',
  correction_request: 'Place correction',
  report_issue: 'Report issue',
};

export const readProviderPlaceId = (request: PlaceRequestInput) => trimToNull(request.mapbox?.mapboxId);

/** A name such as "東京" has no letter from a to z and no digit, so it gets a hash. */
function slugifyPlaceKey(name: string): string {
  return slugify(name).slice(0, MAX_SLUG_LENGTH) || stableHash(name).toString(36);
}

export function buildMapboxSourceCandidateKey(mapboxId: string): string {
  return `mapbox:${mapboxId.trim()}`;
}

export function buildGeoSourceCandidateKey(name: string, { lat, lng }: LatLng): string {
  return `geo:${roundTo(lat, 4)}:${roundTo(lng, 4)}:${slugifyPlaceKey(name)}`;
}

export function buildUserPlaceSourceCandidateKey(userId: string, name: string, cityKey: string): string {
  return `user:${userId}:${slugifyPlaceKey(name)}:${cityKey.trim()}`;
}

/** A request with the same key as an open candidate is attached to that candidate as a duplicate. */
export function buildCandidateKey(request: PlaceRequestInput, userId: string): string {
  const { linkedWatchPlaceId, requestType, name, cityKey } = request;
  if (linkedWatchPlaceId) return `watch_place_followup:${linkedWatchPlaceId}:${requestType}:${userId}`;

  const providerId = readProviderPlaceId(request);
  if (providerId) return buildMapboxSourceCandidateKey(providerId);

  const position = readRequestPosition(request);
  return position
    ? buildGeoSourceCandidateKey(name, position)
    : buildUserPlaceSourceCandidateKey(userId, name, cityKey);
}

function resolveSource(request: PlaceRequestInput): string {
  if (readProviderPlaceId(request)) return 'mapbox';
  return request.requestType === 'venue_promotion_request' ? 'venue_promotion' : 'user_submission';
}

export function buildReviewReason(request: PlaceRequestInput): string {
  const note = trimToNull(request.userNote);
  return joinLine(
    `request_type=${request.requestType}`,
    `source=${resolveSource(request)}`,
    request.submittedVia && `via=${request.submittedVia}`,
    note && `note=${note}`,
  );
}

function buildRawPayload(request: PlaceRequestInput) {
  const { mapbox } = request;
  return {
    request_type: request.requestType,
    submitted_via: request.submittedVia ?? null,
    user_note: trimToNull(request.userNote),
    linked_watch_place_id: request.linkedWatchPlaceId ?? null,
    website_url: trimToNull(request.websiteUrl),
    event_discovery: request.requestType === 'event_place_request',
    mapbox: mapbox
      ? {
          mapbox_id: mapbox.mapboxId,
          name: mapbox.name,
          address: mapbox.address ?? null,
          category: mapbox.category ?? null,
          lat: mapbox.lat,
          lng: mapbox.lng,
          city: mapbox.city ?? null,
          region: mapbox.region ?? null,
          country: mapbox.country ?? null,
          raw_mapbox_payload: mapbox.rawPayload ?? null,
        }
      : undefined,
  };
}

/** Leaves out the columns for review, promotion and visibility, because only the server sets them. */
export function buildCandidateRow(request: PlaceRequestInput, userId: string) {
  const { mapbox, requestType } = request;
  const providerId = readProviderPlaceId(request);
  return {
    name: request.name,
    city_key: request.cityKey,
    city_name: request.cityName,
    city_scope: 'general_city',
    country: request.country ?? mapbox?.country ?? null,
    continent: request.continent ?? null,
    address_display: request.addressDisplay ?? mapbox?.address ?? null,
    ...readRequestPosition(request),
    category: request.category ?? mapbox?.category ?? 'sports_bar',
    venue_type: request.venueType ?? 'bar_pub',
    source: resolveSource(request),
    source_name: providerId ? 'Mapbox search' : (SOURCE_NAMES[requestType] ?? 'User submission'),
    source_place_id: providerId ?? request.linkedWatchPlaceId ?? null,
    external_place_id: providerId,
    source_candidate_key: buildCandidateKey(request, userId),
    source_confidence: mapbox ? 0.7 : 0.5,
    discovery_reason: requestType,
    has_watch_party_signal: true,
    has_tv_signal: true,
    has_world_cup_signal: false,
    notes: trimToNull(request.userNote),
    raw_payload: buildRawPayload(request),
    created_by: userId,
  };
}
