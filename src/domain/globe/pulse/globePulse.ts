import { atLeastZero, clamp } from '@/core/values/numbers';
import {
  calculateAreaPulseScore,
  type GlobePulseLevel,
  type PulseLabel,
  pulseLabelToGlobeLevel,
  pulseScoreToLabel,
} from '@/domain/pulse/pulseLabels';

export type GlobePulseInput = {
  eventCount?: number;
  spotCount?: number;
  liveCount?: number;
  trendingScore?: number;
  topVenueScores?: readonly number[];
};

type LevelVisuals = {
  markerSize: number;
  glowOpacity: number;
  ringAnimationSpeedMs: number;
  ringCount: number;
  animateRing: boolean;
  showSoftGlow: boolean;
};

export type GlobePulseVisuals = LevelVisuals & {
  pulseLevel: GlobePulseLevel;
  pulseLabel: PulseLabel;
  pulseScore: number;
  heat: number;
  coreScale: number;
  glowStrength: number;
  ringOpacity: number;
};

const STILL = { ringAnimationSpeedMs: 0, ringCount: 0, animateRing: false };
const RINGED = { ringCount: 1, animateRing: true, showSoftGlow: true };

const LEVEL_VISUALS: Record<GlobePulseLevel, LevelVisuals> = {
  low: { ...STILL, markerSize: 26, glowOpacity: 0.14, showSoftGlow: false },
  medium: { ...STILL, markerSize: 28, glowOpacity: 0.22, showSoftGlow: true },
  high: { ...RINGED, markerSize: 30, glowOpacity: 0.3, ringAnimationSpeedMs: 3200 },
  hot: { ...RINGED, markerSize: 32, glowOpacity: 0.38, ringAnimationSpeedMs: 2400 },
};

const MIN_HEAT = 0.12;

/** Ignores RSVPs, because they are known only for the city whose events are loaded. */
export function computeGlobePulseScore(input: GlobePulseInput = {}): number {
  return calculateAreaPulseScore({
    topVenueScores: input.topVenueScores,
    checkinVelocity: atLeastZero(input.liveCount),
    postsRecent: atLeastZero(input.trendingScore),
    supplySpotCount: atLeastZero(input.spotCount),
    supplyEventCount: atLeastZero(input.eventCount),
  });
}

export function normalizeGlobePulseLevel(pulseScore: number): GlobePulseLevel {
  return pulseLabelToGlobeLevel(pulseScoreToLabel(pulseScore));
}

export function globePulseVisualsFromScore(pulseScore: number): GlobePulseVisuals {
  const pulseLabel = pulseScoreToLabel(pulseScore);
  const pulseLevel = normalizeGlobePulseLevel(pulseScore);
  const visuals = LEVEL_VISUALS[pulseLevel];
  const heat = clamp(pulseScore / 100, MIN_HEAT, 1);
  return {
    ...visuals,
    pulseLevel,
    pulseLabel,
    pulseScore,
    heat,
    coreScale: 1,
    glowStrength: visuals.glowOpacity,
    ringOpacity: visuals.ringCount > 0 ? 0.28 + 0.22 * heat : 0,
  };
}

export function globePulseVisualsFromInput(input: GlobePulseInput): GlobePulseVisuals {
  return globePulseVisualsFromScore(computeGlobePulseScore(input));
}
