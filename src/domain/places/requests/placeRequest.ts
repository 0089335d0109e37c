import type { Json } from '@/core/backend/database.generated';
import type { BackendCityKey } from '@/domain/geography/cityTypes';

type MaybeText = string | null;

export const PLACE_REQUEST_TYPES = {
  mapboxPlaceRequest: 'mapbox_place_request',
  watchPlaceSubmission: 'watch_place_submission',
  eventPlaceRequest: 'event_place_request',
  venuePromotionRequest: 'venue_promotion_request',
  correctionRequest: 'correction_request',
  reportIssue: 'report_issue',
} as const;
export type PlaceRequestType = (typeof PLACE_REQUEST_TYPES)[keyof typeof PLACE_REQUEST_TYPES];

/** A place as the map provider's search found it. */
export interface RequestedProviderPlace {
  mapboxId?: MaybeText;
  name?: string;
  address?: MaybeText;
  category?: MaybeText;
  lat?: number | null;
  lng?: number | null;
  city?: MaybeText;
  region?: MaybeText;
  country?: MaybeText;
  rawPayload?: Json;
}

export interface PlaceRequestInput {
  requestType: PlaceRequestType;
  name: string;
  cityKey: BackendCityKey;
  cityName: string;
  country?: MaybeText;
  continent?: MaybeText;
  addressDisplay?: MaybeText;
  lat?: number | null;
  lng?: number | null;
  category?: MaybeText;
  venueType?: MaybeText;
  userNote?: MaybeText;
  websiteUrl?: MaybeText;
  /** Where in the app the request was made. */
  submittedVia?: MaybeText;
  /** The public place that the request is about. */
  linkedWatchPlaceId?: MaybeText;
  mapbox?: RequestedProviderPlace | null;
}

export interface PlaceRequestResult {
  /** Absent when the place is already public. */
  candidateId?: string;
  alreadyPublic?: boolean;
  duplicateAttached?: boolean;
  userMessage: string;
}

export const PLACE_REQUEST_SUCCESS_MESSAGE = "Request sent — we'll review it.";
export const PLACE_REQUEST_ALREADY_PUBLIC_MESSAGE =
  'This place is already on the curated map. Browse nearby pins to find it.';
export const PLACE_REQUEST_DUPLICATE_MESSAGE =
  'We already have this place in review. Your request was attached.';

/** The requests that are about a place rather than for one. */
const FOLLOW_UP_MESSAGES: Partial<Record<PlaceRequestType, string>> = {
  event_place_request: "We'll look for events at this place and queue them for review.",
  correction_request: 'Correction request sent — thanks for helping improve this place.',
  report_issue: 'Report sent to the review team.',
};

export function resolvePlaceRequestSuccessMessage(type: PlaceRequestType): string {
  return FOLLOW_UP_MESSAGES[type] ?? PLACE_REQUEST_SUCCESS_MESSAGE;
}

export function placeRequestAllowsExistingPublicPlace(type: PlaceRequestType): boolean {
  return type in FOLLOW_UP_MESSAGES;
}

export function isPlaceRequestNoOp({ alreadyPublic, duplicateAttached }: PlaceRequestResult): boolean {
  return Boolean(alreadyPublic || duplicateAttached);
}

export function buildMapboxPlaceRequestInput(
  result: Omit<RequestedProviderPlace, 'city'> &
    Pick<PlaceRequestInput, 'name' | 'cityKey' | 'cityName' | 'userNote' | 'submittedVia'> & {
      requestType?: PlaceRequestType;
    },
): PlaceRequestInput {
  const { mapboxId, name, address, category, lat, lng, cityKey, cityName, region, country, userNote } =
    result;
  return {
    requestType: result.requestType ?? PLACE_REQUEST_TYPES.mapboxPlaceRequest,
    submittedVia: result.submittedVia ?? 'map_search',
    name,
    cityKey,
    cityName,
    country,
    lat,
    lng,
    category,
    userNote,
    addressDisplay: address,
    mapbox: { mapboxId, name, address, category, lat, lng, city: cityName, region, country },
  };
}
