import { firstNonBlank } from '@/core/text/trim';
import { readBoolean, readNumber, readString, readStringList } from '@/core/values/read';
import type { JsonObject } from '@/domain/events/rowValues';
import type { BackendCityKey } from '@/domain/geography/cityTypes';
import { resolvePlaceDisplayImageUrl } from '@/domain/imagery/placePhotos';
import { parseMapCoordinateValue } from '@/domain/map/mapCoordinates';

import { readWatchPlaceMapGroupingFromPayload, type SameAddressMeta } from './sameAddressFields';
import { extractWatchPlaceDescriptionCandidate } from './text/placeDescription';

export type WatchPlaceLabel = { label_type: string; label_value: string; label_display?: string | null };

export interface WatchPlace {
  id: string;
  name: string;
  cityName?: string | null;
  cityKey?: BackendCityKey | null;
  venueType?: string | null;
  /** More specific than `venueType`. */
  placeCategory?: string | null;
  addressDisplay?: string | null;
  lat?: number | null;
  lng?: number | null;
  featureTags?: string[] | null;
  spotDescription?: string | null;
  imageUrl?: string | null;
  sourceName?: string | null;
  verification?: string | null;
  verificationLevel?: number | null;
  submissionStatus?: string | null;

  // Only set by the detail queries.
  websiteUrl?: string | null;
  phone?: string | null;

  // Not set by the detail queries.
  /** The place's rank within its city, from 1. */
  city_rank?: number | null;
  sourcePlaceId?: string | null;
  sameAddressGroup?: string | null;
  venueRole?: string | null;
  parentWatchPlaceId?: string | null;
  mergedIntoPlaceId?: string | null;
  isActive?: boolean | null;

  /** Only set in the lists of country bars. */
  placeLabels?: WatchPlaceLabel[];
  /** Adds the chip "Shows all matches". Nothing sets this yet. */
  showsAllMatches?: boolean;
}

export type NamedPlaceRow = JsonObject & { id: string; name: string };

export function isNamedPlaceRow(row: JsonObject): row is NamedPlaceRow {
  return Boolean(firstNonBlank(row.id) && firstNonBlank(row.name));
}

function mapSharedFields(row: NamedPlaceRow): WatchPlace {
  const featureTags = Array.isArray(row.feature_tags) ? readStringList(row.feature_tags) : null;
  return {
    id: row.id,
    name: row.name,
    cityName: readString(row.city_name),
    cityKey: readString(row.city_key),
    venueType: readString(row.venue_type),
    placeCategory: readString(row.place_category),
    addressDisplay: readString(row.address_display),
    featureTags,
    spotDescription: extractWatchPlaceDescriptionCandidate(readStringList(row.audience_tags), featureTags),
    imageUrl: resolvePlaceDisplayImageUrl(row),
    sourceName: readString(row.source_name),
    verification: readString(row.verification),
    verificationLevel: readNumber(row.verification_level),
    submissionStatus: readString(row.submission_status),
  };
}

/** For the detail queries. */
export function mapWatchPlaceRow(row: JsonObject): WatchPlace | null {
  if (!isNamedPlaceRow(row)) return null;
  return {
    ...mapSharedFields(row),
    lat: readNumber(row.lat),
    lng: readNumber(row.lng),
    websiteUrl: readString(row.website_url),
    phone: readString(row.phone),
  };
}

/** Older rows contain these fields only in their payload. */
function readPlaceGroupingFields(row: JsonObject): SameAddressMeta {
  const fromPayload = readWatchPlaceMapGroupingFromPayload(row.raw_payload);
  return {
    sameAddressGroup: firstNonBlank(row.same_address_group, fromPayload.sameAddressGroup),
    venueRole: firstNonBlank(row.venue_role, fromPayload.venueRole),
    parentWatchPlaceId: firstNonBlank(row.parent_watch_place_id, fromPayload.parentWatchPlaceId),
  };
}

/** For the browse queries. Some of these return no rank. */
export function mapLaunchRankedWatchPlaceRow(row: NamedPlaceRow): WatchPlace {
  return {
    ...mapSharedFields(row),
    ...readPlaceGroupingFields(row),
    lat: parseMapCoordinateValue(row.lat),
    lng: parseMapCoordinateValue(row.lng),
    city_rank: readNumber(row.city_rank),
    sourcePlaceId: readString(row.source_place_id),
    mergedIntoPlaceId: readString(row.merged_into_place_id),
    isActive: readBoolean(row.is_active),
  };
}

export function mapBrowsePlaceRows(rows: readonly JsonObject[]): WatchPlace[] {
  return rows.filter(isNamedPlaceRow).map(mapLaunchRankedWatchPlaceRow);
}
