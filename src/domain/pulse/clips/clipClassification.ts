import { trimToNull } from '@/core/text/trim';

import type { SceneClassification } from '../sceneClassification';
import type { PulseLiveClip } from './pulseLiveClip';

export type ClassifiableClip = Partial<
  Pick<
    PulseLiveClip,
    'isLive' | 'liveSessionId' | 'youtube' | 'derivedFromEvent' | 'hasCrowd' | 'sourceLabel'
  >
>;

export type PulseClipClassification = Pick<SceneClassification, 'mediaType' | 'liveStatus'> & {
  surface: 'pulse';
  postKind: 'pulse_highlight' | 'live_clip' | 'live_session';
  pulseHighlightKind: 'live' | 'video' | 'event_moment';
};

export function classifyPulseLiveClip(clip: ClassifiableClip): PulseClipClassification {
  const hasSession = trimToNull(clip.liveSessionId) !== null;
  const isLive = hasSession || clip.isLive === true || clip.youtube?.pipelineSourceType === 'youtube_live';
  const video = {
    surface: 'pulse',
    mediaType: 'video',
    liveStatus: isLive ? 'live_now' : 'not_live',
  } as const;

  if (hasSession) return { ...video, postKind: 'live_session', pulseHighlightKind: 'live' };
  if (clip.derivedFromEvent && !clip.youtube)
    return { ...video, postKind: 'pulse_highlight', mediaType: 'mixed', pulseHighlightKind: 'event_moment' };
  return isLive
    ? { ...video, postKind: 'live_clip', pulseHighlightKind: 'live' }
    : { ...video, postKind: 'pulse_highlight', pulseHighlightKind: 'video' };
}
