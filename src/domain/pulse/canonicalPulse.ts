import { isFiniteNumber, isOneOf } from '@/core/values/read';

const EVENT_PULSE_TIERS = ['quiet', 'active', 'trending', 'hot'] as const;
export type EventPulseTier = (typeof EVENT_PULSE_TIERS)[number];

export function canonicalPulseScoreOf(value: unknown): number | null {
  return isFiniteNumber(value) && value >= 0 ? Math.min(100, Math.round(value)) : null;
}

export function parseEventPulseTier(value: unknown): EventPulseTier | undefined {
  return isOneOf(value, EVENT_PULSE_TIERS) ? value : undefined;
}
