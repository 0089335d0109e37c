/*
 * Builds the texts for one pulse card: title, status, schedule, counts and momentum.
 * describePulseAhoraCare decides what applies at `nowMs`; the code here translates and formats it,
 * in the card's time zone if one is known. The result also keeps the undecorated values, so a
 * caller needs just this one object.
 */
import type { Translate } from '@i18n/translationKey';

import { formatThousands } from '@/core/format/counts';
import { formatEventTimeParts, formatEventTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import {
  formatEventDisplayTitle,
  formatGenericEventTitleWithContext,
} from '@/domain/events/labels/eventTitles';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';

import type { PulseCard } from '../cards/pulseCard';
import { shouldFeaturePulseEnergy } from '../pulseScore';
import { describePulseAhoraCare, type PulseAhoraCare } from '../selection/liveAround';

export const NOW_KIND_LABELS = {
  live: 'pulse.liveAround.liveNow',
  happening_now: 'pulse.liveAround.happeningNow',
  starting_soon: 'pulse.liveAround.startingSoon',
  heating_up: 'pulse.liveAround.rising',
} as const;

const CLOCK_LABELS = { starts: 'pulse.liveAround.startsAt', ends: 'pulse.liveAround.endsAt' } as const;

const MOMENTUM_LABELS = {
  rising_fast: 'pulse.liveAround.risingFast',
  rising: 'pulse.liveAround.rising',
} as const;

/**
 * Without a status kind there is no line at all, even when a clock time is present.
 */
function describeStatus(
  { statusKind, clockKind, clockIso }: PulseAhoraCare,
  timeZone: string | undefined,
  t: Translate,
) {
  if (!statusKind) return '';
  // The clock part needs both a kind and a readable time; otherwise the status stands alone and no
  // phrase is left with a gap.
  const time = formatEventTimeParts(clockIso, { timeZone }).time.trim();
  return joinLine(t(NOW_KIND_LABELS[statusKind]), clockKind && time && t(CLOCK_LABELS[clockKind], { time }));
}

function listProofs(card: PulseCard, care: PulseAhoraCare, t: Translate): string[] {
  // The order here is the order of the returned texts. A score that shouldn't be featured, such as
  // one with the tier "quiet", becomes 0 and is dropped by the filter like an empty count.
  const counts = [
    ['pulse.liveAround.pulse', shouldFeaturePulseEnergy(card.pulseScore) ? care.pulseScore : 0],
    ['pulse.liveAround.going', care.goingCount],
    ['pulse.liveAround.hereNow', care.hereNowCount],
    ['pulse.liveAround.interested', care.interestedCount],
  ] as const;
  return counts
    .filter(([, count]) => count > 0)
    .map(([key, count]) => t(key, { count, formattedCount: formatThousands(count) }));
}

export function describePulseCard(card: PulseCard, nowMs: number, t: Translate) {
  const care = describePulseAhoraCare(card, nowMs);
  const place = { venueName: card.venueName, city: card.city };
  // The card's own zone wins over the one found by city key. With neither, the zone stays
  // undefined and is left to the formatters.
  const timeZone = card.timeZone ?? (card.cityKey ? resolveDiscoveryCityTimezone(card.cityKey) : undefined);

  // The texts come after the spread, so they would replace a field of the same name. An empty
  // formatted title falls back to the card's own.
  return {
    ...care,
    title:
      formatGenericEventTitleWithContext(formatEventDisplayTitle(card.title, place), place) || card.title,
    statusLine: describeStatus(care, timeZone, t),
    scheduledLine: formatEventTime(card.startsAt, { timeZone, allDay: card.isAllDay }),
    proofs: listProofs(card, care, t),
    momentumLabel: care.momentum ? t(MOMENTUM_LABELS[care.momentum]) : '',
  };
}
