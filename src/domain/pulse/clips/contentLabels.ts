/*
 * Chooses the short texts that go with stories, clips and the strip above them. Most of the work
 * is a classification made elsewhere, which these functions turn into a label, with the live state
 * checked before anything else. The strip title is the exception, because it is compared with
 * translated text and not with the English labels.
 */
import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { formatStoryAge } from '@/domain/stories/storySurface';

import { classifySceneClip, type SceneClassification, type SceneInput } from '../sceneClassification';
import { type ClassifiableClip, classifyPulseLiveClip } from './clipClassification';

// Some functions compare these English labels. So screens translate them only when drawing, with `translateKnownCopy`.

export const CONTENT_TERMINOLOGY_COPY = {
  scene: { noun: 'Scene', photoMoment: 'Photo moment', sceneClip: 'Scene Clip' },
  pulse: { liveNow: 'Live now', pulseHighlights: 'Pulse Highlights' },
} as const;

const { scene: SCENE, pulse: PULSE } = CONTENT_TERMINOLOGY_COPY;

const isLive = ({ liveStatus }: Pick<SceneClassification, 'liveStatus'>) => liveStatus === 'live_now';

export function resolveSceneStorySubLabel(
  classified: SceneClassification,
  createdAt?: string | null,
): string {
  // The order matters. A live clip says "Live now", and the same clip after the broadcast says
  // "Scene Clip", without an age. Other posts show their age, or "Recently" if the age can't be
  // formatted. The last line is reached only without a creation time.
  if (isLive(classified)) return PULSE.liveNow;
  if (classified.postKind === 'live_clip') return SCENE.sceneClip;
  if (createdAt) return formatStoryAge(createdAt) ?? 'Recently';
  return classified.postKind === 'scene' ? SCENE.photoMoment : 'New';
}

export function resolveSceneStoryBubbleLabel(classified: SceneClassification): 'Live' | 'New' {
  return isLive(classified) ? 'Live' : 'New';
}

export function resolveSceneStoryKind(classified: SceneClassification): 'live' | 'scene' | 'clip' {
  if (isLive(classified)) return 'live';
  return classified.postKind === 'scene' ? 'scene' : 'clip';
}

export function resolveSceneStoryPresentation(scene: SceneInput & { createdAt?: string | null }) {
  // Classified once and passed on, so that the kind, the bubble and the sub-label can't disagree
  // about whether the scene is live.
  const classified = classifySceneClip(scene);
  return {
    classified,
    isLive: isLive(classified),
    isOnline: isLive(classified),
    kind: resolveSceneStoryKind(classified),
    bubbleLabel: resolveSceneStoryBubbleLabel(classified),
    subLabel: resolveSceneStorySubLabel(classified, scene.createdAt),
  };
}

export function resolvePulseClipSourceLabel(clip: ClassifiableClip): string {
  const classified = classifyPulseLiveClip(clip);
  if (isLive(classified)) return PULSE.liveNow;
  // A crowd alone isn't enough for this label: the clip must also be classified as a moment of an
  // event.
  if (classified.pulseHighlightKind === 'event_moment' && clip.hasCrowd) return 'Hot nearby';
  return trimToNull(clip.sourceLabel) ?? PULSE.pulseHighlights;
}

/** The title may say "live" only while one of the clips is live. */
export function resolvePulseHighlightStripTitle(title: string, clips: readonly ClassifiableClip[]): string {
  // An empty list counts as not live. Then only the live strip's own title is replaced, and other
  // titles pass unchanged. The comparison works only if the caller's title was translated into the
  // language that is in use now.
  if (clips.map(classifyPulseLiveClip).some(isLive)) return t('pulse.tabs.live_now.label');
  return title === t('pulse.tabs.live_now.liveStripTitle') ? t('pulse.tabs.nearby.liveStripTitle') : title;
}

export function resolveStoryViewerPresentation(story: { isLive?: boolean; subLabel?: string | null }): {
  subLabel: string;
  accessibilityMediaLabel: string;
} {
  if (story.isLive) return { subLabel: PULSE.liveNow, accessibilityMediaLabel: 'Live highlight' };
  // The label is searched for the English word "clip", so it must not be translated yet. "Scene
  // Clip" is read out as "Scene Clip", and "Photo moment" as "Scene".
  const subLabel = trimToNull(story.subLabel) ?? SCENE.photoMoment;
  return { subLabel, accessibilityMediaLabel: /clip/i.test(subLabel) ? SCENE.sceneClip : SCENE.noun };
}
