/*
 * Gathers an event's trust evidence from its own fields and its source payload, and turns it into
 * points. normalizeEventTrustSignals settles which source wins and keeps numbers from going below
 * 0; scoreEventTrustSignals adds capped bonuses to its result and subtracts for reports. The caps
 * keep one strong signal from outweighing the rest.
 */
import { readNumber } from '@/core/values/read';

import type { DiscoveryEvent } from '../discoveryEvent';
import { pickString } from '../rowValues';

export interface EventTrustSignals {
  hasPulseActivity: boolean;
  recentPulseCount: number;
  lastPulseAt: string | null;
  recentCheckinsCount: number;
  isVerifiedVenue: boolean;
  isLocalPick: boolean;
  isCuratorPick: boolean;
  isCommunityConfirmed: boolean;
  trustScore: number;
  sourceQualityScore: number;
  reportCount: number;
}

/**
 * Takes the first number that isn't 0, so a 0 on the event gives way to the payload's value. A
 * negative number ends the search and becomes 0.
 */
function firstSignal(...sources: unknown[]): number {
  return Math.max(0, sources.map(readNumber).find(Boolean) ?? 0);
}

/**
 * Unlike in firstSignal, the event's own false is final. The payload counts only if the event has
 * no value, and may hold true, "true" or 1.
 */
function isPick(own: boolean | undefined, recorded: unknown): boolean {
  return own ?? (recorded === true || recorded === 'true' || recorded === 1);
}

export function normalizeEventTrustSignals(event: Partial<DiscoveryEvent>): EventTrustSignals {
  const payload = event.sourcePayload;
  const recentPulseCount = firstSignal(
    event.recentPulseCount,
    payload?.recent_pulse_count,
    payload?.pulse_count,
  );
  // The number of people present stands in when recent check-ins are missing or 0.
  const recentCheckinsCount = firstSignal(
    event.recentCheckinsCount,
    event.hereNowCount,
    payload?.recent_checkins_count,
  );
  return {
    // Every view and RSVP adds to the score, so a score alone doesn't prove activity. Also check the tier.
    hasPulseActivity:
      recentCheckinsCount > 0 ||
      (event.pulseTier !== 'quiet' && (recentPulseCount > 0 || firstSignal(event.pulseScore) > 0)),
    recentPulseCount,
    lastPulseAt: pickString(event.lastPulseAt, payload?.last_pulse_at) ?? null,
    recentCheckinsCount,
    isVerifiedVenue: event.verifiedVenue === true || event.venue?.verified === true,
    isLocalPick: isPick(event.localPick, payload?.local_pick),
    isCuratorPick: isPick(event.curatorPick, payload?.curator_pick),
    isCommunityConfirmed:
      event.communityVerifiedStatus === 'confirmed' || event.trustBadge === 'community_confirmed',
    trustScore: firstSignal(event.trustScore),
    sourceQualityScore: firstSignal(event.sourceQualityScore),
    reportCount: firstSignal(event.reportCount),
  };
}

/** From -20 to 116. */
export function scoreEventTrustSignals(event: Partial<DiscoveryEvent>): number {
  const signals = normalizeEventTrustSignals(event);
  const pulseScore = readNumber(event.pulseScore) ?? 0;

  let score = 0;
  // One check-in gives 12 points, and seven reach the cap: 10 + 14 = 24.
  if (signals.recentCheckinsCount > 0) score += Math.min(24, 10 + 2 * signals.recentCheckinsCount);
  if (signals.recentPulseCount > 0 || pulseScore !== 0) {
    // Two recent pulses and a pulse score of 40 give 8 + 4 + 6 = 18.
    score += Math.min(20, 8 + 2 * signals.recentPulseCount + 0.15 * pulseScore);
  }
  if (signals.isLocalPick) score += 14;
  if (signals.isCuratorPick) score += 14;
  if (signals.isVerifiedVenue) score += 12;
  if (signals.isCommunityConfirmed) score += 10;
  // Both scores count up to 1, so a trust score of 0.5 gives 7 points and one of 3 gives 14.
  score += 14 * Math.min(1, signals.trustScore) + 8 * Math.min(1, signals.sourceQualityScore);
  // Each report costs 4 points, and from the fifth on the loss stays at 20.
  return score - Math.min(20, 4 * signals.reportCount);
}
