import { t } from '@i18n/i18n';

import { type CapturedMediaPublishMode, isHighlightPublishMode } from './mediaBuckets';

export function resolveCapturedMediaPostLabel(mode: CapturedMediaPublishMode): string {
  return t(`create.publishModes.${mode}.post`);
}

export function resolveCapturedMediaSuccessTitle(mode: CapturedMediaPublishMode): string {
  return t(`create.publishModes.${mode}.posted`);
}

export function mapCameraComposerModeToPublishMode(
  composerMode: 'scene' | 'highlight' | 'video' | 'live',
  { isLiveClip = false, highlightFormat }: { isLiveClip?: boolean; highlightFormat?: 'photo' | 'video' } = {},
): CapturedMediaPublishMode {
  if (isLiveClip) return 'live_clip';
  if (composerMode === 'highlight') return highlightFormat ? `${highlightFormat}_highlight` : 'highlight';
  return composerMode === 'video' ? 'video' : 'scene';
}

export type ClipRepresentation = {
  mode: CapturedMediaPublishMode;
  contentKind: 'story' | 'clip';
  isHighlight: boolean;
};

export function resolveCreatorMediaClipRepresentations({
  mode,
  markAsHighlight = false,
}: {
  mode: CapturedMediaPublishMode;
  markAsHighlight?: boolean;
}): ClipRepresentation[] {
  const isHighlight = isHighlightPublishMode(mode);
  const clip: ClipRepresentation = { mode, contentKind: mode === 'scene' ? 'story' : 'clip', isHighlight };
  return mode === 'scene' && markAsHighlight
    ? [clip, { mode: 'highlight', contentKind: 'clip', isHighlight: true }]
    : [clip];
}
