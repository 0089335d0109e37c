/*
 * Decides whether an event is gaining interest, from attendance, card flags and counts of distinct
 * people acting on it. Activities are first condensed into a proof per event that compares a
 * recent window with the one before it. That proof is optional in the card checks, which fall back
 * on attendance and flags. Time status takes precedence over heating up when a single kind is
 * wanted.
 */
import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import {
  hasTrendingVelocity,
  HEATING_UP_WINDOW_MS,
  isHeatingUpActivity,
} from '@/domain/events/time/activitySignals';

import type { PulseRsvpActivityItem } from '../activity/activityTypes';
import { isPulseCardInactive } from '../cards/cardLiveState';
import type { PulseCard } from '../cards/pulseCard';
import { hasCrowd, isEditorialPick, isVerifiedAtSource } from './highlightCandidates';
import { type Clock, resolvePulseTimeKind } from './nowEvidence';
import { isPublicSocialPulseActivity } from './socialProof';

const MIN_GOING_TO_RISE = 3;

export type PulseNowKind = 'live' | 'happening_now' | 'starting_soon' | 'heating_up';
export type PulseHeatingProof = { uniqueActorsLast30Min: number; uniqueActorsBaseline: number };
export type HeatingProofs = ReadonlyMap<string, PulseHeatingProof>;
export type RisingOptions = Clock & { heatingProofByEventId?: HeatingProofs };

export function buildHeatingProofFromActivities(
  activities: readonly PulseRsvpActivityItem[],
  nowMs = currentTime(),
): HeatingProofs {
  const recent = new Map<string, Set<string>>();
  const baseline = new Map<string, Set<string>>();
  for (const activity of activities.filter(isPublicSocialPulseActivity)) {
    const actorId = trimToNull(activity.actorUserId);
    const eventId = trimToNull(activity.eventId);
    // An unreadable date gives an age of minus infinity, so the check for negative ages discards
    // it together with future ones.
    const age = nowMs - (parseInstant(activity.createdAt) ?? Infinity);
    if (!actorId || !eventId || age < 0 || age > 2 * HEATING_UP_WINDOW_MS) continue;
    // The baseline is the window just before the recent one, not a long-term average. A person
    // active in both is counted in both.
    const actors = age <= HEATING_UP_WINDOW_MS ? recent : baseline;
    // Sets make repeated actions by one person on an event count once within a window.
    actors.set(eventId, (actors.get(eventId) ?? new Set<string>()).add(actorId));
  }
  // An event gets a proof only if it had recent actors; one with baseline activity alone is left
  // out, and the checks treat it as having no proof.
  return new Map(
    [...recent].map(([eventId, actors]) => [
      eventId,
      { uniqueActorsLast30Min: actors.size, uniqueActorsBaseline: baseline.get(eventId)?.size ?? 0 },
    ]),
  );
}

export function isPulseRisingEvidence(
  card: PulseCard,
  { nowMs, heatingProofByEventId }: RisingOptions = {},
): boolean {
  // This comes first because an inactive event must not rise, whatever its attendance or proof.
  if (isPulseCardInactive(card, nowMs)) return false;
  const proof = heatingProofByEventId?.get(card.eventId);
  // Three people going are enough by themselves. With one or two, the card also needs a verified
  // source, an editorial pick or the trending flag.
  return (
    hasTrendingVelocity({
      recentUniqueUsers: proof?.uniqueActorsLast30Min,
      baselineUniqueUsers: proof?.uniqueActorsBaseline,
    }) ||
    card.hereNowCount > 0 ||
    card.goingCount >= MIN_GOING_TO_RISE ||
    (hasCrowd(card) && (isVerifiedAtSource(card) || isEditorialPick(card) || card.isTrending))
  );
}

export function stampPulseCardsWithTrendingVelocity(
  cards: readonly PulseCard[],
  heatingProofByEventId?: HeatingProofs,
  nowMs = currentTime(),
): PulseCard[] {
  return cards.map((card) => {
    // The current flag is part of the evidence: a trending card with 1 going keeps it, while one
    // with nobody going or present and no velocity loses it.
    const isTrending = isPulseRisingEvidence(card, { nowMs, heatingProofByEventId });
    return isTrending === card.isTrending ? card : { ...card, isTrending };
  });
}

export function resolvePulseNowKind(card: PulseCard, options: RisingOptions = {}): PulseNowKind | null {
  const kind = resolvePulseTimeKind(card, options.nowMs);
  if (kind) return kind;
  const proof = options.heatingProofByEventId?.get(card.eventId);
  // Either a proof that meets the heating-up rule or the broader rising evidence is enough, so a
  // card without a proof can still qualify.
  return (proof && isHeatingUpActivity(proof)) || isPulseRisingEvidence(card, options) ? 'heating_up' : null;
}

export function isPulseRisingEligible(card: PulseCard, options: RisingOptions = {}): boolean {
  // A card already flagged as trending is not asked for evidence again; only inactivity rules it
  // out.
  return card.isTrending ? !isPulseCardInactive(card, options.nowMs) : isPulseRisingEvidence(card, options);
}
