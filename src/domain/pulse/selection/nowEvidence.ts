/*
 * Places an event card in time as live, happening now, starting soon or none of these, using its
 * session fields, start and end times and attendance. The checks build on each other: a live card
 * also passes as happening now, and starting soon excludes both. Each check reads the clock itself
 * if no time is given, so pass the same moment to checks that must agree.
 */
import { firstNonBlank } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import {
  isHappeningNowWindow,
  isProvenLiveSession,
  isStartingSoonWindow,
} from '@/domain/events/time/liveWindows';

import { isPulseCardInactive } from '../cards/cardLiveState';
import type { PulseCard } from '../cards/pulseCard';
import { isBackendPulseSubject } from '../pulseScore';

export type Clock = { nowMs?: number };

export function pulseCardHasLiveSessionFields(card: PulseCard): boolean {
  return (
    firstNonBlank(card.liveSessionId, card.liveStatus, card.lastHeartbeatAt, card.liveSessionStartedAt) !==
    null
  );
}

export function hasProvenSession(card: PulseCard, nowMs: number): boolean {
  // An explicit status outranks the live flag, and the event's start stands in when the session
  // start is missing.
  return isProvenLiveSession({
    sessionStatus: card.liveStatus ?? (card.isLive ? 'live' : null),
    lastHeartbeatAt: card.lastHeartbeatAt,
    startedAt: card.liveSessionStartedAt ?? card.startsAt,
    nowMs,
  });
}

/** The live flag isn't enough for a backend event, which needs a proven session. */
export function isPulseLiveEligible(card: PulseCard, nowMs = currentTime()): boolean {
  const isLive = pulseCardHasLiveSessionFields(card)
    ? hasProvenSession(card, nowMs)
    : card.isLive && !isBackendPulseSubject(card);
  return isLive && !isPulseCardInactive(card, nowMs);
}

export function isPulseNowEvidence(card: PulseCard, { nowMs = currentTime() }: Clock = {}): boolean {
  if (isPulseLiveEligible(card, nowMs)) return true;
  const start = parseInstant(card.startsAt);
  // People checked in before a known future start do not make the event current. A missing or
  // unreadable start does not block it, so presence can still count.
  if ((start !== null && start > nowMs) || isPulseCardInactive(card, nowMs)) return false;
  return (
    card.hereNowCount > 0 || isHappeningNowWindow({ startsAt: card.startsAt, endsAt: card.endsAt, nowMs })
  );
}

export function isPulseStartingSoonEvidence(card: PulseCard, { nowMs = currentTime() }: Clock = {}): boolean {
  return (
    isStartingSoonWindow({ startsAt: card.startsAt, nowMs }) &&
    !isPulseCardInactive(card, nowMs) &&
    !isPulseNowEvidence(card, { nowMs })
  );
}

export function isNowOrSoon(card: PulseCard, clock?: Clock): boolean {
  return isPulseNowEvidence(card, clock) || isPulseStartingSoonEvidence(card, clock);
}

export function resolvePulseTimeKind(card: PulseCard, nowMs = currentTime()) {
  // Live must be asked first, because such a card would also satisfy the next check and lose its
  // stronger status.
  if (isPulseLiveEligible(card, nowMs)) return 'live';
  if (isPulseNowEvidence(card, { nowMs })) return 'happening_now';
  return isPulseStartingSoonEvidence(card, { nowMs }) ? 'starting_soon' : null;
}
