import { isCount, isOneOf, isRecord, readRecord, type UnknownRecord } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { ViewportClusterCell } from '@/domain/map/clusters/viewportClusterCells';
import type { WatchPlace } from '@/domain/places/watchPlace';

const MAP_ENTITY_MODES = ['entities', 'clusters'] as const;

export type MapEntities = {
  mode: (typeof MAP_ENTITY_MODES)[number];
  clusters: ViewportClusterCell[];
  places: WatchPlace[];
  events: DiscoveryEvent[];
  /** The total numbers in the box. Null if unknown. */
  totals: { places: number | null; events: number };
  truncated: { places: boolean; events: boolean };
};

export type GeneralVenueRows = { rows: WatchPlace[]; possiblyTruncated: boolean };

type MapEntitiesAnswer = Pick<MapEntities, 'mode' | 'truncated'> & {
  placeRows: UnknownRecord[];
  eventRows: UnknownRecord[];
  cellRows: UnknownRecord[];
  totals: { places: number; events: number };
};

export function isRowList(value: unknown): value is UnknownRecord[] {
  return Array.isArray(value) && value.every(isRecord);
}

/** Null if the mode, a count or a list is malformed, because a map with only part of the data would be misleading. */
export function parseMapEntitiesAnswer(data: unknown): MapEntitiesAnswer | null {
  const { mode, places, events, clusters, totals, truncated } = readRecord(data);
  const { places_in_bbox: placeTotal, events_in_bbox: eventTotal } = readRecord(totals);
  const cellRows = mode === 'clusters' ? clusters : [];
  if (!isOneOf(mode, MAP_ENTITY_MODES) || !isCount(placeTotal) || !isCount(eventTotal)) return null;
  if (!isRowList(places) || !isRowList(events) || !isRowList(cellRows)) return null;

  const flags = readRecord(truncated);
  return {
    mode,
    placeRows: places,
    eventRows: events,
    cellRows,
    totals: { places: placeTotal, events: eventTotal },
    truncated: { places: flags.places === true, events: flags.events === true },
  };
}

/** Counts the places that two queries found in a box. Either query may have reached its limit. */
export function countMergedPlaces(
  answer: Pick<MapEntitiesAnswer, 'mode' | 'totals' | 'truncated'>,
  found: { places: readonly WatchPlace[]; general: GeneralVenueRows; mergedCount: number },
): { total: number | null; truncated: boolean } {
  const { places, general, mergedCount } = found;
  const ownCount = new Set(places.map(({ id }) => id)).size;
  const allCount = new Set([...places, ...general.rows].map(({ id }) => id)).size;
  const listsPlaces = answer.mode === 'entities';
  const isCutShort = answer.truncated.places || (listsPlaces && answer.totals.places > ownCount);
  const hasAdditions = allCount > ownCount;

  const truncated = isCutShort || (listsPlaces && (general.possiblyTruncated || allCount > mergedCount));
  if (general.possiblyTruncated || (isCutShort && hasAdditions)) return { total: null, truncated };
  return { total: hasAdditions ? allCount : Math.max(answer.totals.places, ownCount), truncated };
}
