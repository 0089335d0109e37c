import { isCanonicalPulse, type PulseScore, resolvePulseScore } from '../pulseScore';
import type { PulseCard } from './pulseCard';

/** An override is a newer score from the backend, to which the card's tier no longer applies. */
export function resolvePulseScoreForEvent(card: PulseCard, override?: number | null): PulseScore {
  const { goingCount, hereNowCount, viewCount, commentCount, repostCount, startsAt, isLive, pulseScore } =
    card;
  const activity = { goingCount, hereNowCount, viewCount, commentCount, repostCount, startsAt, isLive };
  if (typeof override === 'number') return resolvePulseScore(activity, override, card);

  const score = resolvePulseScore(activity, isCanonicalPulse(pulseScore) ? pulseScore.value : null, card);
  return score.source === 'canonical' && pulseScore.tier ? { ...score, tier: pulseScore.tier } : score;
}
