import { type GlobePulseLevel, pulseActivityHeadline, type PulseLabel } from '@/domain/pulse/pulseLabels';

const LABELS: Record<GlobePulseLevel, PulseLabel> = {
  low: 'quiet',
  medium: 'warming',
  high: 'busy',
  hot: 'hot',
};

export function globePulseHeadline(placeName: string, level: GlobePulseLevel): string {
  return pulseActivityHeadline(placeName, LABELS[level]);
}
