import { firstNonBlank, trimToLowerCase } from '@/core/text/trim';
import { readNumeric, readOneOf, type UnknownRecord } from '@/core/values/read';
import {
  resolveWatchEventSocialCountsFromRow,
  type WatchEventRowCounts,
} from '@/domain/events/social/rowCounts';

import { parseEventPulseTier } from '../canonicalPulse';
import { hasPeople, type PulseScore, resolveCardPulseScore } from '../pulseScore';

export type PulseCounts = WatchEventRowCounts & {
  viewCount: number;
  pulseScore: PulseScore;
  hasSocialSignal: boolean;
};

export function readCount(value: unknown): number {
  return Math.max(0, readNumeric(value) ?? 0);
}

function saysLive(row: UnknownRecord): boolean {
  const flag = row.is_live ?? row.isLive;
  return flag === true || trimToLowerCase(flag) === 'true' || (row.status ?? row.event_status) === 'live';
}

export function normalizePulseCounts(row: UnknownRecord): PulseCounts {
  const people = resolveWatchEventSocialCountsFromRow(row);
  const viewCount = readCount(row.view_count ?? row.views ?? row.viewCount);
  const clipCount = readCount(row.clip_count ?? row.clipCount);

  const score = resolveCardPulseScore(
    {
      ...people,
      viewCount,
      clipCount,
      shareCount: readCount(row.share_count ?? row.shareCount),
      repostCount: readCount(row.repost_count ?? row.repostCount),
      commentCount: readCount(row.comment_count ?? row.commentCount),
      geofenceConfirmedCount: readCount(row.geofence_checkin_count ?? row.geofenceCheckinCount),
      startsAt: firstNonBlank(row.starts_at, row.start_time, row.startsAt),
      isLive: saysLive(row) || clipCount > 0,
    },
    {
      score: readNumeric(row.pulse_score ?? row.score ?? row.pulseScore),
      tier: parseEventPulseTier(row.pulse_tier ?? row.pulseTier),
    },
    { id: firstNonBlank(row.event_id, row.watch_event_id, row.eventId, row.id) },
  );

  const hasSocialSignal = hasPeople(people);
  const rowTrend = readOneOf(trimToLowerCase(row.pulse_trend ?? row.trend), ['up', 'down']);
  const trend = rowTrend && hasSocialSignal && score.source !== 'unavailable' ? rowTrend : score.trend;
  return { ...people, viewCount, hasSocialSignal, pulseScore: { ...score, trend } };
}
