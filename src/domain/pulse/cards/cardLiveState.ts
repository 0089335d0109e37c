import { currentTime } from '@/core/time/clock';

import { isDeleted, isLiveNow, isOngoing, isProvenLiveNow, type LiveStatusInput } from '../liveStatus';
import { NO_HEAT } from '../pulseScore';
import type { PulseCard } from './pulseCard';

export function pulseCardToLiveStatusInput(card: PulseCard): LiveStatusInput {
  return { ...card, status: card.backendStatus };
}

export function isPublicPulseRenderable(card: PulseCard): boolean {
  return !isDeleted(pulseCardToLiveStatusInput(card));
}

export function isPulseLiveSurfaceCandidate(card: PulseCard, nowMs = currentTime()): boolean {
  return isOngoing(pulseCardToLiveStatusInput(card), nowMs);
}

export function isPulseCardInactive(card: PulseCard, nowMs = currentTime()): boolean {
  return card.backendStatus === 'postponed' || !isPulseLiveSurfaceCandidate(card, nowMs);
}

export function isLiveNowPulseCard(card: PulseCard, nowMs = currentTime()): boolean {
  return isLiveNow(pulseCardToLiveStatusInput(card), nowMs);
}

export function reconcilePulseCardLiveState(card: PulseCard, nowMs = currentTime()): PulseCard {
  const input = pulseCardToLiveStatusInput(card);
  return isOngoing(input, nowMs)
    ? { ...card, isLive: isProvenLiveNow(input, nowMs) }
    : { ...card, ...NO_HEAT };
}
