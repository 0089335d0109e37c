/*
 * Defines the shape of a post and builds one from a database row. Only a blank id makes the mapper
 * give up with null; other gaps become empty text, undefined or zero. It reads no creator name
 * from the row and puts in the placeholder instead.
 */
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { DAY_MS } from '@/core/time/durations';
import { readNumeric, readRecord, readStringList } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import { getSupportedCity } from '@/domain/geography/supportedCities';

/**
 * Also serves as a marker: displayPulseCreatorName compares names with it and shows translated
 * text on a match.
 */
export const PULSE_UNNAMED_CREATOR = 'Community';
export const NEARBY_POST_MAX_AGE_MS = 14 * DAY_MS;

export type PulsePost = {
  id: string;
  creatorId: string;
  creatorName: string;
  creatorAvatarUrl?: string;
  title?: string;
  bodyText?: string;
  /** Shown when there is no body text. */
  activityText: string;
  mediaUrl?: string;
  posterUrl?: string;
  eventId?: string;
  placeId?: string;
  venueId?: string;
  liveSessionId?: string;
  teamCode?: string;
  hostName?: string;
  /** May be blank, or contain a city key. */
  city: string;
  cityKey?: string;
  createdAt: string;
  visibility: string;
  likeCount: number;
  commentCount: number;
  repostCount: number;
};

/**
 * The live session id is read from the metadata, where the camel-case spelling wins unless it is
 * null or missing.
 */
export function mapPulsePostRowToPulsePost(row: UnknownRecord): PulsePost | null {
  const id = trimToUndefined(row.id);
  if (!id) return null;

  const metadata = readRecord(row.metadata);
  // For a key that isn't a supported city, the key itself becomes the `city` text. An empty key
  // leaves `city` blank and `cityKey` undefined.
  const cityKey = trimToEmpty(row.city_key);
  // Order matters: the first URL is the media and the second its poster. Further URLs are ignored.
  const [mediaUrl, posterUrl] = readStringList(row.media_urls);
  return {
    id,
    creatorId: trimToEmpty(row.creator_id),
    creatorName: PULSE_UNNAMED_CREATOR,
    title: trimToUndefined(metadata.title),
    activityText: trimToEmpty(row.content_text),
    mediaUrl,
    posterUrl,
    eventId: trimToUndefined(row.event_id),
    placeId: trimToUndefined(row.place_id),
    liveSessionId: trimToUndefined(metadata.liveSessionId ?? metadata.live_session_id),
    teamCode: trimToUndefined(row.country_code),
    city: getSupportedCity(cityKey)?.city ?? cityKey,
    cityKey: cityKey || undefined,
    createdAt: trimToEmpty(row.created_at),
    visibility: trimToEmpty(row.visibility),
    likeCount: readNumeric(row.like_count) ?? 0,
    commentCount: readNumeric(row.comment_count) ?? 0,
    repostCount: readNumeric(row.repost_count) ?? 0,
  };
}
