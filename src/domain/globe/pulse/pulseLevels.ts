import type { GlobePulseLevel } from '@/domain/map/clusters/mapClusters';
import { formatPulseLabel, pulseActivityHeadline, type PulseLabel } from '@/domain/pulse/pulseLabels';

const WEAKEST_FIRST: readonly string[] = ['low', 'medium', 'high', 'hot'] satisfies GlobePulseLevel[];

const LABELS: Record<GlobePulseLevel, PulseLabel> = {
  low: 'quiet',
  medium: 'warming',
  high: 'busy',
  hot: 'hot',
};

/** Negative when `a` is the weaker. Anything that is no level ranks below them all. */
export function compareGlobePulseLevels(a: string, b: string): number {
  return WEAKEST_FIRST.indexOf(a) - WEAKEST_FIRST.indexOf(b);
}

export function globePulseLevelLabel(level: GlobePulseLevel): string {
  return formatPulseLabel(LABELS[level]);
}

export function globePulseHeadline(placeName: string, level: GlobePulseLevel): string {
  return pulseActivityHeadline(placeName, LABELS[level]);
}
