/*
 * Judges whether a clip or an event card is backed by a proven live session, and gives the reason.
 * The explain functions return either the one proven code or a refusal code, and the proven flag
 * is derived from that code, so the two cannot disagree. The clip verdict then drives the clip's
 * live flag.
 */
import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { isProvenLiveSession } from '@/domain/events/time/liveWindows';

import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { inferPulseClipIsLive } from '../sceneClassification';
import { isPulseLiveEligible, pulseCardHasLiveSessionFields } from './nowEvidence';

const PROVEN = 'active_go_live_session';

export type PulseGoLiveClassification = {
  activityType: ReturnType<typeof pulseClipActivityType>;
  liveSessionId: string | null;
  mediaId: string | null;
  dedupeKey: string;
  proven: boolean;
  reason: ReturnType<typeof explainClip | typeof explainCard>;
};

export const claimsToBeLive = ({ title }: PulseLiveClip) => inferPulseClipIsLive({ title });

/**
 * The first match wins, in the same order as in explainClip: a YouTube clip that is also a
 * highlight counts as YouTube in both.
 */
function pulseClipActivityType(clip: PulseLiveClip, liveSessionId: string | null) {
  if (clip.youtube) return 'youtube';
  if (clip.derivedFromEvent) return 'event_card';
  if (clip.contentKind === 'story') return 'story';
  if (clip.isHighlight) return 'highlight';
  return clip.id === liveSessionId ? 'live_session' : 'clip';
}

function explainClip(clip: PulseLiveClip, liveSessionId: string | null, nowMs: number) {
  if (clip.youtube) return 'youtube_not_go_live';
  if (clip.derivedFromEvent) return 'event_derived_not_go_live';
  if (clip.contentKind === 'story') return 'story_not_go_live';
  // A highlight is refused only when it is a recording; one whose id is the session id goes on to
  // the session check.
  if (clip.isHighlight && clip.id !== liveSessionId) return 'highlight_not_go_live';
  // Without a session id no clip can be proven. The title only selects which refusal is reported.
  if (!liveSessionId) return claimsToBeLive(clip) ? 'caption_without_session' : 'missing_live_session';
  if (clip.id !== liveSessionId) return 'recording_not_session';

  const { isLive, lastHeartbeatAt, createdAt: startedAt } = clip;
  // The live flag merely supplies the status. The heartbeat and the clip's creation time, used as
  // the session start, are checked as well.
  return isProvenLiveSession({ sessionStatus: isLive ? 'live' : null, lastHeartbeatAt, startedAt, nowMs })
    ? PROVEN
    : 'stale_or_ended_session';
}

function explainCard(card: PulseCard, nowMs: number) {
  // A card with no session fields is never proven here, even if its live flag is set.
  if (!pulseCardHasLiveSessionFields(card)) return card.isLive ? 'event_card_without_session' : 'not_live';
  return isPulseLiveEligible(card, nowMs) ? PROVEN : 'stale_or_ended_session';
}

export function classifyPulseGoLiveClip(
  clip: PulseLiveClip,
  nowMs = currentTime(),
): PulseGoLiveClassification {
  const liveSessionId = trimToNull(clip.liveSessionId);
  const activityType = pulseClipActivityType(clip, liveSessionId);
  const reason = explainClip(clip, liveSessionId, nowMs);
  // A clip and a card of session abc both get the key session:abc, so they can be recognised as
  // the same broadcast. Without a session, the clip and event prefixes keep their ids from
  // colliding.
  return {
    activityType,
    liveSessionId,
    mediaId: activityType === 'live_session' ? null : clip.id,
    dedupeKey: liveSessionId ? `session:${liveSessionId}` : `clip:${clip.id}`,
    proven: reason === PROVEN,
    reason,
  };
}

export function classifyPulseGoLiveCard(card: PulseCard, nowMs = currentTime()): PulseGoLiveClassification {
  const liveSessionId = trimToNull(card.liveSessionId);
  const reason = explainCard(card, nowMs);
  return {
    activityType: 'event_card',
    liveSessionId,
    mediaId: null,
    dedupeKey: liveSessionId ? `session:${liveSessionId}` : `event:${card.eventId}`,
    proven: reason === PROVEN,
    reason,
  };
}

export function isPulseGoLiveBroadcast(clip: PulseLiveClip, nowMs = currentTime()): boolean {
  return classifyPulseGoLiveClip(clip, nowMs).proven;
}

export function applyPulseGoLiveFlag(clip: PulseLiveClip, nowMs = currentTime()): PulseLiveClip {
  // YouTube clips keep their own flag, because the classifier refuses them all and would switch it
  // off.
  const isLive = clip.youtube ? clip.isLive : isPulseGoLiveBroadcast(clip, nowMs);
  // An unchanged clip is returned as the same object, and a changed one as a copy, so the input is
  // not mutated.
  return isLive === clip.isLive ? clip : { ...clip, isLive };
}
