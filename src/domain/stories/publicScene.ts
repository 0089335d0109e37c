/*
 * Turns one `pulse_clips` row into the two things that a shared scene needs: a story item to play
 * and a share entity with its title, text and link. The row must first pass up to three checks: a
 * usable media address, the time limits of the story surface and, if the caller asks for it, the
 * rules for a member's highlight. A row that fails gives null, without a reason. The caption is
 * cleaned and cut once and then feeds both results.
 */
import { t } from '@i18n/i18n';

import type { Tables } from '@/core/backend/database.generated';
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import { isOwnBackendUrl } from '@/domain/imagery/backendPictures';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import type { ShareEntity } from '@/domain/share/shareEntity';
import { buildSceneShareUrl } from '@/domain/share/shareUrls';

import { normalizeSceneCaption, resolveSceneMediaType } from './sceneMedia';
import type { StoryItem } from './storyItem';
import { discoveryHighlightExpiryMs, isStorySurfaceVisible } from './storySurface';

type ClipRow = Tables<'pulse_clips'>;
export type PublicScene = { story: StoryItem; entity: ShareEntity };

const CAPTION_LENGTH = 180;
const TITLE_LENGTH = 100;

const secureUrlOf = (url: string | null) =>
  url && (url.startsWith('https://') || isOwnBackendUrl(url)) ? url : undefined;
/**
 * `Array.from` splits by code point, so the cut can't fall inside a surrogate pair, as it could
 * with `slice` on the string itself.
 */
const cut = (text: string, length: number) => Array.from(text).slice(0, length).join('');

/**
 * The expiry check here comes on top of the visibility check in `mapPublicScene` and is the
 * stricter of the two.
 */
function isMemberHighlight(row: ClipRow): boolean {
  return (
    row.is_highlight &&
    row.live_session_id === null &&
    readRecord(row.metadata).source === 'user_created' &&
    trimToEmpty(row.media_path) !== '' &&
    discoveryHighlightExpiryMs(row) !== null
  );
}

export function mapPublicScene(
  row: ClipRow,
  { viewerId, requireHighlight }: { viewerId: string | null; requireHighlight: boolean },
): PublicScene | null {
  // A file that isn't public has a placeholder in place of its address. The app can load such a file only for the clip's
  // audience. So accept it for a clip that isn't public, or if the viewer is its author.
  const hasOwnAudience = row.visibility !== 'public' || row.creator_id === viewerId;
  const mediaUrl =
    secureUrlOf(row.media_url) ??
    (hasOwnAudience && isCreatorMediaPlaceholderUrl(row.media_url) ? row.media_url : undefined);
  // Passes just the two times, so a live flag can't keep an old row on show.
  const isOnShow = isStorySurfaceVisible({ createdAt: row.created_at, expiresAt: row.expires_at });
  if (!mediaUrl || !isOnShow || (requireHighlight && !isMemberHighlight(row))) return null;

  // Looser than `isMemberHighlight`: either sign is enough, because this chooses only the kind and
  // the wording, not whether the scene is shown.
  const isHighlight = row.is_highlight || row.content_kind === 'clip';
  const subLabel = isHighlight ? 'Highlight' : 'Scene';
  // A missing caption becomes an empty string here, so that the title and the description below
  // can fall back with `||`.
  const caption = cut(normalizeSceneCaption(row.caption) ?? '', CAPTION_LENGTH);
  // Serves as a fallback, because a known file extension in the address takes precedence over the
  // declared type.
  const declaredType = trimToUndefined(readRecord(row.metadata).media_type);
  const mediaType = resolveSceneMediaType({
    mediaUrl,
    mediaType: declaredType,
    contentKind: row.content_kind,
  });
  // A video without a usable thumbnail leaves the share entity without a picture, while the
  // story's avatar falls back to the media address.
  const imageUrl = secureUrlOf(row.thumbnail_url) ?? (mediaType === 'image' ? mediaUrl : undefined);

  return {
    story: {
      id: `clip_${row.id}`,
      clipId: row.id,
      userId: row.creator_id,
      name: 'Oravine',
      avatar: imageUrl ?? mediaUrl,
      isLive: false,
      isOnline: false,
      verified: false,
      hasRealContent: true,
      kind: isHighlight ? 'clip' : 'scene',
      bubbleLabel: 'New',
      subLabel,
      caption,
      mediaUrl,
      mediaType,
      createdAt: row.created_at,
      expiresAt: row.expires_at ?? undefined,
      ...(requireHighlight && { eventId: row.event_id ?? undefined, placeId: row.place_id ?? undefined }),
    },
    entity: {
      entityType: 'scene',
      entityId: row.id,
      title: cut(caption, TITLE_LENGTH) || t(`sceneSharing.shared${subLabel}`),
      description: caption || `View this ${subLabel.toLowerCase()} on Oravine.`,
      subtitle: t(`known.pulse${subLabel}`),
      imageUrl,
      canonicalUrl: buildSceneShareUrl(row.id),
    },
  };
}
