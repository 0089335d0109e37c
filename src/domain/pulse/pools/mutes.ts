/*
 * Hides clips by creators whom the viewer muted, with separate switches for scenes and highlights.
 * The rows become a map from the muted id to both switches, and each clip looks up its creator
 * there. An empty map hides nothing, while null selects the cautious branch.
 */
import type { Tables } from '@/core/backend/database.generated';

import type { PulseLiveClip } from '../clips/pulseLiveClip';

type MuteRow = Pick<Tables<'user_mutes'>, 'muted_id' | 'mute_scenes' | 'mute_highlights'>;
type MutePreference = { muteScenes: boolean; muteHighlights: boolean };
export type MutePreferences = ReadonlyMap<string, MutePreference>;

/** Null when the mutes could not be read. */
export function resolveContentMutePreferences(rows: readonly MuteRow[] | null): MutePreferences | null {
  return (
    rows &&
    new Map(
      rows.map((row) => [row.muted_id, { muteScenes: row.mute_scenes, muteHighlights: row.mute_highlights }]),
    )
  );
}

/**
 * Only a story that isn't flagged as a highlight is a scene. A clip without a content kind
 * therefore falls under `muteHighlights`.
 */
export function contentKindOf({
  contentKind,
  isHighlight,
}: Pick<PulseLiveClip, 'contentKind' | 'isHighlight'>) {
  return contentKind === 'story' && !isHighlight ? 'scene' : 'highlight';
}

/**
 * Without a preference for the creator, the content is shown.
 */
export function shouldHideMutedContent(kind: string, preference: MutePreference | undefined): boolean {
  return (kind === 'scene' ? preference?.muteScenes : preference?.muteHighlights) ?? false;
}

/** If the mutes are unknown, hides everything that other members made. */
export function filterMutedClips(
  clips: readonly PulseLiveClip[],
  mutes: MutePreferences | null,
  viewerId: string,
): PulseLiveClip[] {
  return clips.filter((clip) => {
    if (mutes)
      return !clip.creatorId || !shouldHideMutedContent(contentKindOf(clip), mutes.get(clip.creatorId));
    // The viewer's own clips stay. A clip without a creator stays only if it is a video or derived
    // from an event.
    return clip.creatorId ? clip.creatorId === viewerId : Boolean(clip.youtube ?? clip.derivedFromEvent);
  });
}
