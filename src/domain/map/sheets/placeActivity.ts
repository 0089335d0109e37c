import { t } from '@i18n/i18n';

import { trimToEmpty } from '@/core/text/trim';
import { groupBy, unique } from '@/core/values/lists';
import { isOneOf } from '@/core/values/read';

import type { MapPin } from '../pins/mapPin';

const COUNTED_TYPES = ['check_in', 'rsvp', 'live_session', 'clip', 'photo', 'share'] as const;
const MAX_LINES = 4;
const MAX_SUMMARY_LENGTH = 120;

export type PlaceActivityRow = { activity_type: string; summary: string | null };
export type PlaceFriend = { userId: string; displayName: string };
export type PlaceSocialSummary = {
  friendsGoing: PlaceFriend[];
  friendsFollowingPlace: PlaceFriend[];
  totalGoingCount: number;
  recentPublicActivity: string[];
};

export function formatPlacePulseActivityLine(type: string, count: number): string | null {
  return isOneOf(type, COUNTED_TYPES) ? t(`map.place.activity.${type}`, { count }) : null;
}

export function listActivitySummaries(rows: readonly PlaceActivityRow[]): string[] {
  return rows
    .map(({ summary }) => trimToEmpty(summary))
    .filter((text) => text && text.length <= MAX_SUMMARY_LENGTH && !/\bviewed\b/i.test(text));
}

/** From public rows, newest first: a count for each kind of activity, then up to two summaries. */
export function buildPlacePulseLines(rows: readonly PlaceActivityRow[]): string[] {
  const counted = rows.filter((row) => isOneOf(row.activity_type, COUNTED_TYPES));
  const counts = Array.from(groupBy(counted, (row) => row.activity_type)).flatMap(
    ([type, ofType]) => formatPlacePulseActivityLine(type, ofType.length) ?? [],
  );
  return unique([...counts, ...listActivitySummaries(counted).slice(0, 2)]).slice(0, MAX_LINES);
}

export function resolveWatchSpotStatusLine({ pin, upcomingCount }: { pin: MapPin; upcomingCount: number }) {
  if (pin.hereNowCount) return { text: t('home.filters.liveNow'), live: true };
  return {
    text: upcomingCount > 0 ? t('map.place.upcomingCount', { count: upcomingCount }) : t('map.place.quiet'),
    live: false,
  };
}
