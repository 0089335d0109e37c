import { trimToNull } from '@/core/text/trim';
import { readNumeric, readString } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import { PROFILE_LEVEL_THRESHOLDS } from '@/domain/onboarding/profileOptions';

import type { BadgeAward, FanPulse, FanPulseBreakdown } from './profile';
import { shapeFanPulse } from './profileShape';

export type FanScoreHistoryEntry = {
  id: string;
  action: string;
  points: number;
  createdAt: string;
  metadata: unknown;
};

export function resolveFanPulseLevel(total: number) {
  const { name, tier, requiredXP } =
    PROFILE_LEVEL_THRESHOLDS.find(({ min, max }) => min <= total && total <= max) ??
    PROFILE_LEVEL_THRESHOLDS[0];
  return { levelName: name, tier, requiredXP, progressRatio: Math.min(total / Math.max(requiredXP, 1), 1) };
}

function buildFanPulse(total: number, breakdown: FanPulseBreakdown): FanPulse {
  const { levelName, tier, requiredXP } = resolveFanPulseLevel(total);
  return { total, breakdown, level: { name: levelName, tier, currentXP: total, requiredXP } };
}

export function mapFanScoreTotalsToFanPulse(
  row: UnknownRecord | null | undefined,
  fallback?: FanPulse | null,
): FanPulse {
  if (!row) return fallback ?? shapeFanPulse();

  const points = (column: string) => Math.max(readNumeric(row[column]) ?? 0, 0);
  return buildFanPulse(points('total_points'), {
    eventsJoined: points('events_joined_points'),
    eventsCreated: points('events_created_points'),
    checkIns: points('checkin_points'),
    shares: points('share_points'),
    communityHelp: points('community_help_points'),
  });
}

export function mapBadgeAwardRow(row: UnknownRecord): BadgeAward | null {
  const badgeId = trimToNull(row.badge_id);
  const awardedAt = readString(row.awarded_at);
  return badgeId && awardedAt
    ? { badgeId, awardedAt, progressSnapshot: readNumeric(row.progress_snapshot) ?? 0 }
    : null;
}
