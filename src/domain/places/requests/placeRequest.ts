import type { Json } from '@/core/backend/database.generated';
import type { MaybeText } from '@/core/text/maybeText';
import type { BackendCityKey } from '@/domain/geography/cityTypes';

export const PLACE_REQUEST_TYPES = {
  mapboxPlaceRequest: 'mapbox_place_request',
  watchPlaceSubmission: 'watch_place_submission',
  eventPlaceRequest: 'event_place_request',
  venuePromotionRequest: 'venue_promotion_request',
  correctionRequest: 'correction_request',
  reportIssue: 'report_issue',
} as const;
export type PlaceRequestType = (typeof PLACE_REQUEST_TYPES)[keyof typeof PLACE_REQUEST_TYPES];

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
  /** Not sent to the reviewers. They see only the region in `mapbox`. */
  region?: MaybeText;
  addressDisplay?: MaybeText;
  lat?: number | null;
  lng?: number | null;
  category?: MaybeText;
  venueType?: MaybeText;
  userNote?: MaybeText;
  websiteUrl?: MaybeText;
  submittedVia?: MaybeText;
  /** The public place that the request is about. */
  linkedWatchPlaceId?: MaybeText;
  mapbox?: RequestedProviderPlace | null;
}

export interface PlaceRequestResult {
  /** Absent if `alreadyPublic` is true. */
  candidateId?: string;
  alreadyPublic?: boolean;
  duplicateAttached?: boolean;
  userMessage: string;
}

export const PLACE_REQUEST_SUCCESS_TITLE = 'Request sent';
export const PLACE_REQUEST_SUCCESS_MESSAGE = "Request sent — we'll review it.";
export const PLACE_REQUEST_EVENT_DISCOVERY_SUCCESS_MESSAGE =
  "We'll look for events at this place and queue them for review.";
export const PLACE_REQUEST_CORRECTION_SUCCESS_MESSAGE =
  'Correction request sent — thanks for helping improve this place.';
export const PLACE_REQUEST_REPORT_SUCCESS_MESSAGE = 'Report sent to the review team.';
export const PLACE_REQUEST_ALREADY_PUBLIC_TITLE = 'Already on Oravine';
export const PLACE_REQUEST_ALREADY_PUBLIC_MESSAGE =
  'This place is already on the curated map. Browse nearby pins to find it.';
export const PLACE_REQUEST_DUPLICATE_TITLE = 'Already in review';
export const PLACE_REQUEST_DUPLICATE_MESSAGE =
  'We already have this place in review. Your request was attached.';

const FOLLOW_UP_MESSAGES: Partial<Record<PlaceRequestType, string>> = {
  event_place_request: PLACE_REQUEST_EVENT_DISCOVERY_SUCCESS_MESSAGE,
  correction_request: PLACE_REQUEST_CORRECTION_SUCCESS_MESSAGE,
  report_issue: PLACE_REQUEST_REPORT_SUCCESS_MESSAGE,
};

const ALERT_COPY = {
  alreadyPublic: { title: PLACE_REQUEST_ALREADY_PUBLIC_TITLE, message: PLACE_REQUEST_ALREADY_PUBLIC_MESSAGE },
  duplicate: { title: PLACE_REQUEST_DUPLICATE_TITLE, message: PLACE_REQUEST_DUPLICATE_MESSAGE },
  success: { title: PLACE_REQUEST_SUCCESS_TITLE, message: PLACE_REQUEST_SUCCESS_MESSAGE },
};

export function resolvePlaceRequestOutcome(result: PlaceRequestResult): keyof typeof ALERT_COPY {
  if (result.alreadyPublic) return 'alreadyPublic';
  return result.duplicateAttached ? 'duplicate' : 'success';
}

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
    region,
    lat,
    lng,
    category,
    userNote,
    addressDisplay: address,
    mapbox: { mapboxId, name, address, category, lat, lng, city: cityName, region, country },
  };
}
