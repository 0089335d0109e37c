import { readString, readStringList } from '@/core/values/read';
import type { DiscoveryFetchResult, DiscoverySurface, EventsTimeMode } from '@/domain/discovery/fetchResult';
import {
  getWorldCupSurfaceFilterRejectReason,
  isPublicDiscoveryWatchEventRow,
} from '@/domain/events/access/publicDiscoveryFilter';
import { mapPublicWatchEventRowsToEventsWithStats } from '@/domain/events/mapping/mapEventRows';
import { filterDiscoveryEventsByTimeMode } from '@/domain/events/time/eventTimeStatus';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { fetchArtistEntityIdsByEventIds } from '@/services/entities/eventArtists';
import { attachWatchEventSocialCountsToRows } from '@/services/events/counts/rowSocialCounts';

type StageOptions = {
  limit: number;
  surface?: DiscoverySurface;
  timeMode?: EventsTimeMode;
};

const SOCIAL_COUNT_FIELDS = ['going_count', 'maybe_count', 'here_now_count', 'watch_event_counts'];

export function hasEmbeddedSocialCountProjection(rows: readonly WatchEventRow[]): boolean {
  return rows.length > 0 && rows.every((row) => SOCIAL_COUNT_FIELDS.every((field) => field in row));
}

async function readArtistIds(rows: readonly WatchEventRow[]): Promise<Map<unknown, string[]>> {
  // Rows from the feed procedures already include the artists.
  return rows.every((row) => 'credited_artist_ids' in row)
    ? new Map(rows.map((row) => [row.id, readStringList(row.credited_artist_ids)]))
    : fetchArtistEntityIdsByEventIds(rows.map(({ id }) => readString(id) ?? ''));
}

export async function runEventRowStages(
  rows: readonly WatchEventRow[],
  { limit, surface, timeMode }: StageOptions,
): Promise<DiscoveryFetchResult> {
  const allowExpired = timeMode === 'past';
  const publicRows = rows.filter((row) => isPublicDiscoveryWatchEventRow(row, { allowExpired }));
  const surfaceRows =
    surface === 'world_cup_mode'
      ? publicRows.filter((row) => !getWorldCupSurfaceFilterRejectReason(row))
      : publicRows;
  const [countedRows, artistIds] = await Promise.all([
    hasEmbeddedSocialCountProjection(surfaceRows)
      ? surfaceRows
      : attachWatchEventSocialCountsToRows(surfaceRows),
    readArtistIds(surfaceRows),
  ]);

  const mapped = mapPublicWatchEventRowsToEventsWithStats(countedRows, { allowExpired });
  const timely = filterDiscoveryEventsByTimeMode(mapped.events, allowExpired ? 'past' : 'all');
  const events = timely.map((event) => {
    const creditedArtistIds = artistIds.get(event.backendEventId ?? event.id);
    return creditedArtistIds?.length ? { ...event, creditedArtistIds } : event;
  });

  return {
    events,
    sourceStatus: events.length > 0 ? 'backend' : 'empty',
    sync: {
      queryLimit: limit,
      rawDbRows: rows.length,
      afterPublicFilter: publicRows.length,
      afterSurfaceFilter: surfaceRows.length,
      mappedWithCoordinates: events.length,
      mappingRejections: mapped.rejections,
    },
  };
}
