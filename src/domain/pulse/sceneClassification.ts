/*
 * Decides what kind of post a scene is, whether it is live and which media it has. A live session
 * id settles all of this at once. Otherwise the live flag, the texts, the declared media type and
 * the content kind decide together.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { firstNonBlank, trimToEmpty, trimToLowerCase, trimToNull } from '@/core/text/trim';

export type SceneMediaType = 'image' | 'video' | 'mixed';

export type SceneInput = {
  isLive?: boolean;
  caption?: MaybeText;
  title?: MaybeText;
  liveSessionId?: MaybeText;
  contentKind?: MaybeText;
  mediaType?: MaybeText;
};

export type SceneClassification = {
  surface: 'scenes';
  postKind: 'scene' | 'live_clip' | 'live_session';
  mediaType: SceneMediaType;
  liveStatus: 'live_now' | 'not_live';
};

/**
 * The word has to end after "from": "Live from Rio" matches, "Live fromage" doesn't.
 */
const beginsWithLiveFrom = (text: MaybeText) => /^live from\b/i.test(trimToEmpty(text));

/**
 * A given flag wins, so `false` overrides even a session id. Without one, the caption is read only
 * when the title is blank.
 */
export function inferPulseClipIsLive({ isLive, liveSessionId, title, caption }: SceneInput): boolean {
  return isLive ?? (trimToNull(liveSessionId) !== null || beginsWithLiveFrom(firstNonBlank(title, caption)));
}

/**
 * The declared type beats the content kind: a "story" declared as video is a video.
 */
export function inferSceneMediaType({ mediaType, contentKind }: SceneInput): SceneMediaType | 'none' {
  const declared = trimToLowerCase(mediaType);
  if (declared === 'image' || declared === 'photo') return 'image';
  if (declared === 'video' || declared === 'mixed') return declared;
  if (contentKind === 'story') return 'image';
  return contentKind === 'clip' ? 'video' : 'none';
}

export function classifySceneClip(scene: SceneInput): SceneClassification {
  if (trimToNull(scene.liveSessionId)) {
    return { surface: 'scenes', postKind: 'live_session', mediaType: 'video', liveStatus: 'live_now' };
  }

  const media = inferSceneMediaType(scene);
  // The caption comes first here, the title first in inferPulseClipIsLive. A caption that begins
  // with "live from" therefore makes the scene live even when `isLive` is false.
  const isLive = beginsWithLiveFrom(firstNonBlank(scene.caption, scene.title)) || inferPulseClipIsLive(scene);
  const isClip = isLive || scene.contentKind === 'clip' || media === 'video';
  const usualMedia = isClip ? 'video' : 'image';
  return {
    surface: 'scenes',
    postKind: isClip ? 'live_clip' : 'scene',
    mediaType: media === 'none' ? usualMedia : media,
    liveStatus: isLive ? 'live_now' : 'not_live',
  };
}
