import { readNumber, readString } from '@/core/values/read';
import { resolveListEventPreviewImageUrl } from '@/domain/curated/listEventPreview';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { resolveKnownCityTimeZone } from '@/domain/geography/cityTimeZone';

export type EntityEventPreview = {
  id: string;
  title: string;
  startTime: string;
  endTime: string | null;
  venueName: string | null;
  cityName: string | null;
  timeZone: string | null;
  imageUrl: string | null;
  artistNames: string[];
  goingCount: number | null;
  category: string | null;
  isAllDay?: true;
  updatedAt?: string;
};

export function mapEntityEventRow(row: WatchEventRow): EntityEventPreview | null {
  const id = readString(row.id);
  const title = readString(row.title);
  const startTime = readString(row.starts_at);
  if (!id || !title || !startTime) return null;

  return {
    id,
    title,
    startTime,
    endTime: readString(row.effective_ends_at),
    venueName: readString(row.venue_name),
    cityName: readString(row.city_name),
    timeZone: resolveKnownCityTimeZone(readString(row.city_key)),
    imageUrl: resolveListEventPreviewImageUrl(row),
    artistNames: [],
    goingCount: readNumber(row.checkin_count),
    category: readString(row.event_category),
    updatedAt: readString(row.updated_at) ?? undefined,
    isAllDay: isAllDayEvent({ sourcePayload: row.source_payload }) || undefined,
  };
}

/** Without the artists, because they aren't in the row. */
export function toEntityEventFacts(row: WatchEventRow): Partial<EntityEventPreview> | null {
  const event = mapEntityEventRow(row);
  if (!event) return null;
  const { artistNames, ...facts } = event;
  return facts;
}
