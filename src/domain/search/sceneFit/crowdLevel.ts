/*
 * Describes how crowded an event is, and sums up its recent activity for display. Both exported
 * functions that take an event go through readRecentPulse, which lets check-ins count only if they
 * are recent and the event's counts are trusted. The level then also draws on tags, size and trust
 * signals, whereas the summary exists only when there is a recent pulse.
 */
import { currentDate } from '@/core/time/clock';
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  hasTrustedEventCounts,
  isPositiveEventCount,
  readEventCount,
} from '@/domain/events/trust/trustedCounts';
import { normalizeEventTrustSignals } from '@/domain/events/trust/trustSignals';

import { normalizeSceneTags } from './sceneTags';

export type CrowdLevel =
  | 'overhyped'
  | 'packed'
  | 'getting_active'
  | 'limited_space'
  | 'local_favorite'
  | 'hidden_ish'
  | 'low_key';

const RECENT_PULSE_MS = 3 * HOUR_MS;
const OVERHYPED_BAIT_SCORE = 0.7;
const PACKED_CHECKINS = 25;
const ACTIVE_CHECKINS = 5;
const SMALL_CAPACITY = 60;

/**
 * Returns null for a pulse that is missing, lies in the future or is more than three hours old,
 * and also when there are no signals at all.
 */
function readRecentPulse(event: DiscoveryEvent, now: Date) {
  const lastPulseMs = parseInstant(event.lastPulseAt);
  if (lastPulseMs === null || !hasTrustedEventCounts(event)) return null;
  const ageMs = now.getTime() - lastPulseMs;
  const checkins = readEventCount(event.recentCheckinsCount);
  const recentSignals = checkins + readEventCount(event.recentPulseCount);
  return ageMs >= 0 && ageMs <= RECENT_PULSE_MS && recentSignals > 0
    ? { checkins, recentSignals, recencyMinutes: Math.floor(ageMs / MINUTE_MS) }
    : null;
}

/**
 * The first rule that holds wins, so the order of the checks is part of the result. A small venue
 * with 30 recent check-ins is "packed", not "limited_space". Null means that nothing is known
 * about the crowd.
 */
export function classifyCrowdLevel(event: DiscoveryEvent, now = currentDate()): CrowdLevel | null {
  const tags = normalizeSceneTags(event);
  // Without a recent pulse this is 0, so old check-ins can't make an event look busy.
  const checkins = readRecentPulse(event, now)?.checkins ?? 0;
  const { isLocalPick, isCommunityConfirmed } = normalizeEventTrustSignals(event);
  const scale = event.eventScaleBucket;
  const capacity = event.sourcePayload?.listed_capacity;
  const isSmall =
    scale === 'tiny' ||
    scale === 'small_local' ||
    (isPositiveEventCount(capacity) && capacity <= SMALL_CAPACITY);

  // This comes before the check-ins, so even a full event is "overhyped" unless its tags object.
  if ((event.influencerBaitScore ?? 0) >= OVERHYPED_BAIT_SCORE && !tags.includes('not_influencer_bait'))
    return 'overhyped';
  if (checkins >= PACKED_CHECKINS) return 'packed';
  if (checkins >= ACTIVE_CHECKINS) return 'getting_active';
  if (isSmall || tags.includes('small_crowd')) return 'limited_space';
  if (isLocalPick || isCommunityConfirmed || tags.includes('local_favorite')) return 'local_favorite';
  if (tags.includes('hidden_ish')) return 'hidden_ish';
  return tags.includes('low_key') || scale === 'neighborhood' ? 'low_key' : null;
}

/**
 * Levels that don't come from check-ins, and null, all read as "active".
 */
function summaryOf(level: CrowdLevel | null) {
  if (level === 'packed') return 'packedButFun';
  return level === 'getting_active' ? 'startingToFill' : 'active';
}

export function buildPulseSummaryForEvent(event: DiscoveryEvent, now = currentDate()) {
  const pulse = readRecentPulse(event, now);
  if (!pulse) return null;
  const { recentSignals, recencyMinutes } = pulse;
  return {
    active: true,
    recentSignals,
    recencyMinutes,
    summaryKey: `sceneFit.pulse.${summaryOf(classifyCrowdLevel(event, now))}`,
  } as const;
}

export const crowdLevelLabelKey = (level: CrowdLevel) => `sceneFit.crowd.${level}` as const;
