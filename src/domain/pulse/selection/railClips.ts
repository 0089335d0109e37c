/*
 * Groups clips by creator for a rail, in the order in which each creator first appears, and checks
 * whether a clip is recent enough to count as fresh.
 */
import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

import type { PulseLiveClip } from '../clips/pulseLiveClip';

const PULSE_LIVE_EVENT_CLIP_FRESH_MS = 2 * HOUR_MS;

export type PulseRailClipGroup = {
  key: string;
  lead: PulseLiveClip;
  clips: PulseLiveClip[];
  isLive: boolean;
};

export function groupPulseRailClipsByCreator(clips: readonly PulseLiveClip[]): PulseRailClipGroup[] {
  const groups = new Map<string, PulseRailClipGroup>();
  for (const clip of clips) {
    const creatorId = trimToNull(clip.creatorId);
    // Clips without a creator are keyed by their own id, so they are not lumped together.
    const key = creatorId ? `creator:${creatorId}` : `clip:${clip.id}`;
    const group = groups.get(key) ?? { key, lead: clip, clips: [], isLive: false };
    // The first live clip takes the lead from an earlier one that is not live, and later live
    // clips do not displace it. This must run before the group's flag is updated.
    if (clip.isLive && !group.isLive) group.lead = clip;
    group.isLive ||= clip.isLive;
    group.clips.push(clip);
    groups.set(key, group);
  }
  return [...groups.values()];
}

export function isFreshPulseClip(
  { createdAt }: Pick<PulseLiveClip, 'createdAt'>,
  nowMs = currentTime(),
  windowMs = PULSE_LIVE_EVENT_CLIP_FRESH_MS,
): boolean {
  // An unreadable date gives an infinite age and is never fresh with a finite window, while a
  // future date gives a negative age and passes.
  return nowMs - (parseInstant(createdAt) ?? -Infinity) <= windowMs;
}
