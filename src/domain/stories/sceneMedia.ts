/*
 * Decides whether a scene's file is an image or a video, and tells the app's stock captions from a
 * member's own words. Normalizing turns a stock caption into null, whereas localizing a title
 * translates it.
 */
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';

type SceneMedia = Partial<Record<'mediaUrl' | 'mediaType' | 'contentKind' | 'kind', string | null>>;

export function resolveSceneMediaType({
  mediaUrl,
  mediaType,
  contentKind,
  kind,
}: SceneMedia): 'image' | 'video' {
  // Removes the query and the fragment, so that the extension comes last: `a.MP4?x=1` is tested as
  // `a.MP4` and gives 'video'.
  const path = mediaUrl?.replace(/[?#].*/, '') ?? '';
  if (/\.(mp4|mov|m4v|webm)$/i.test(path)) return 'video';
  if (/\.(jpe?g|png|webp|hei[cf]|avif|gif)$/i.test(path)) return 'image';

  // Reached only if the extension settles nothing. A declared image wins even for a clip. Without
  // a usable declaration, a clip counts as a video and anything else as an image.
  const declared = trimToLowerCase(mediaType);
  if (declared === 'image' || declared === 'photo') return 'image';
  return declared === 'video' || contentKind === 'clip' || kind === 'clip' ? 'video' : 'image';
}

/** Texts that the app shows in place of a missing caption. */
const PLACEHOLDER_CAPTIONS = new Set([
  'Scene moment',
  'Scene Clip',
  'Posted a Scene',
  'Posted a Highlight',
  "Short moment from tonight's scene",
  "Short moment from tonight's scene.",
  'Post a short clip from your watch-party or public viewing moment.',
]);

export function isPlaceholderSceneCaption(caption: string | null | undefined): boolean {
  return PLACEHOLDER_CAPTIONS.has(trimToEmpty(caption));
}

export function normalizeSceneCaption(caption: string | null | undefined): string | null {
  return isPlaceholderSceneCaption(caption) ? null : trimToEmpty(caption) || null;
}

/**
 * Kept apart from `PLACEHOLDER_CAPTIONS`, so `normalizeSceneCaption` leaves the caption "Scene" as
 * it is, while the title "Scene" is translated.
 */
const UNTITLED = new Set(['Scene', 'Highlight', 'Matchday moment', 'a photo or video update']);

/** Translates the app's placeholder titles, but not a member's own words, even if the app has a translation for them. */
export function localizeSceneTitle(title: string, translate: Translate): string {
  return UNTITLED.has(title) || isPlaceholderSceneCaption(title)
    ? translateKnownCopy(title, translate)
    : title;
}
