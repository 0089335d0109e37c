import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isLocalMediaUri, isRemoteMediaUri } from '@/domain/media/mediaUri';
import { isPulseMediaUploadAvailable } from '@/domain/media/uploadAvailability';

export const GENERAL_SCENE_CLIP_CATEGORY = 'general_scene_clip';
export const WORLD_CUP_STORY_CLIP_CATEGORY = 'world_cup_story_clip';

type ClipDraft = Pick<CreateDraft, 'publishKind' | 'worldCupCreateActionId'>;
type ClipMediaDraft = ClipDraft & Pick<CreateDraft, 'mediaUrl' | 'mediaType'>;

export function isWorldCupStoryClipCreate(draft: ClipDraft | null | undefined): boolean {
  return draft?.worldCupCreateActionId === 'story_clip';
}

export function isPulseClipDraft(draft: ClipDraft): boolean {
  return draft.publishKind === 'pulse_clip' || isWorldCupStoryClipCreate(draft);
}

export function isPulsePostDraft(draft: ClipDraft): boolean {
  return draft.publishKind === 'pulse_post';
}

type ClipMediaFault = 'missing' | 'wrongType' | 'notFromDevice';

function findClipMediaFault({ mediaUrl, mediaType }: ClipMediaDraft): ClipMediaFault | null {
  if (!trimToNull(mediaUrl)) return 'missing';
  if (mediaType !== 'video' && mediaType !== 'image') return 'wrongType';
  return isLocalMediaUri(mediaUrl) || isRemoteMediaUri(mediaUrl) ? null : 'notFromDevice';
}

/** A draft that is no clip needs only some address. */
export function hasValidStoryClipMedia(draft: ClipMediaDraft): boolean {
  return isPulseClipDraft(draft) ? findClipMediaFault(draft) === null : trimToNull(draft.mediaUrl) !== null;
}

/** Whether a form may go on. A World Cup clip is not held up by a build that cannot publish it. */
export function validateStoryClipMedia(draft: ClipMediaDraft): { ok: true } | { ok: false; message: string } {
  const isHeldUp = isWorldCupStoryClipCreate(draft) ? isPulseMediaUploadAvailable() : isPulseClipDraft(draft);
  const fault = isHeldUp ? findClipMediaFault(draft) : null;
  return fault ? { ok: false, message: t(`create.storyClip.${fault}`) } : { ok: true };
}

export function resolveWorldCupStoryClipReadiness(draft: ClipMediaDraft) {
  return hasValidStoryClipMedia(draft)
    ? {
        canPublish: true,
        blockReason: null,
        publishButtonLabel: t('create.storyClip.postClip'),
        inlineHint: null,
      }
    : {
        canPublish: false,
        blockReason: 'missing_media' as const,
        publishButtonLabel: t('create.storyClip.addClip'),
        inlineHint: t('create.storyClip.addToPublish'),
      };
}
