import type { LatLng } from '@/core/geo/distance';
import { isRecord } from '@/core/values/read';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import { unswapLatLngIfNeeded } from '@/domain/places/coordinateSwap';

import {
  getOfficialEventSafetyRejectReason,
  isPublicBrowseBackendEventRow,
  type SafetyOptions,
} from '../access/publicDiscoveryFilter';
import { isDiscoveryFeedEligible } from '../categories/eventClassification';
import { parseOptionalBoolean, parseOptionalString, pickString } from '../rowValues';
import { firstWatchPlace, type WatchEventRow } from '../watchEventRow';
import { resolveEventCoordinates } from './eventCoordinates';

export type DiscoveryMappingRejectReason =
  | 'not_public_browse'
  | 'safety_rejected'
  | 'entity_ineligible'
  | 'missing_id'
  | 'missing_coordinates'
  | 'invalid_coordinates'
  | 'missing_start'
  | 'unclassified';

export interface RowEssentials {
  id: string;
  rawTitle: string;
  startTime: string;
  position: LatLng;
}

export function readFestivalFields(row: WatchEventRow) {
  return {
    isFestivalHub: parseOptionalBoolean(row.is_festival_hub),
    discoveryEntityKind: parseOptionalString(row.discovery_entity_kind),
    parentFestivalEventId: parseOptionalString(row.parent_festival_event_id),
  };
}

export function checkPublicRow(
  row: WatchEventRow,
  options: SafetyOptions,
): RowEssentials | DiscoveryMappingRejectReason {
  if (!isRecord(row) || !isPublicBrowseBackendEventRow(row)) return 'not_public_browse';
  if (getOfficialEventSafetyRejectReason(row, options)) return 'safety_rejected';

  const id = parseOptionalString(row.id);
  const rawTitle = pickString(row.title, row.display_title);
  const sourceEventId = parseOptionalString(row.source_event_id);
  if (!isDiscoveryFeedEligible({ id, title: rawTitle, sourceEventId, ...readFestivalFields(row) }))
    return 'entity_ineligible';
  if (!id) return 'missing_id';

  const stored = resolveEventCoordinates(row, firstWatchPlace(row));
  if (!stored) return 'missing_coordinates';
  const position = unswapLatLngIfNeeded(stored.lat, stored.lng);
  if (!isMappablePosition(position)) return 'invalid_coordinates';

  const startTime = parseOptionalString(row.starts_at);
  if (!startTime) return 'missing_start';
  return rawTitle ? { id, rawTitle, startTime, position } : 'unclassified';
}

export function peekDiscoveryMappingRejectReason(
  row: WatchEventRow,
  nowMs?: number,
): DiscoveryMappingRejectReason {
  const checked = checkPublicRow(row, { nowMs });
  return typeof checked === 'string' ? checked : 'unclassified';
}
