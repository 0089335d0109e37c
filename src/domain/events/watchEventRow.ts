import { firstEmbeddedRecord, parseOptionalString, type JsonObject } from './rowValues';
import { isDiscoveryFestivalHub } from './time/eventTimeStatus';

/**
 * A row of `watch_events`, of its public view or of a city feed procedure. Each of them selects
 * other columns and ingestion fills them loosely, so any column may be absent, null or of another
 * type: read them with the parsers of `rowValues`.
 */
export type WatchEventRow = JsonObject;

/** The event's venue row, embedded as one object or as a list. */
export function firstWatchPlace(row: WatchEventRow): JsonObject | undefined {
  return firstEmbeddedRecord(row.watch_places);
}

export function resolveWatchEventCityKey(row: WatchEventRow): string | undefined {
  return parseOptionalString(row.city_key) ?? parseOptionalString(firstWatchPlace(row)?.city_key);
}

export function isFestivalRow(row: WatchEventRow): boolean {
  return isDiscoveryFestivalHub({
    isFestivalHub: row.is_festival_hub === true,
    discoveryEntityKind: parseOptionalString(row.discovery_entity_kind),
  });
}
