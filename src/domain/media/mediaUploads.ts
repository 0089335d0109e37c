import type { TranslationKey } from '@i18n/translationKey';

import type { MaybeText } from '@/core/text/maybeText';

import {
  DM_IMAGE_MAX_BYTES,
  MESSAGE_MEDIA_BUCKET,
  PROFILE_AVATAR_BUCKET,
  PROFILE_AVATAR_MAX_BYTES,
  UGC_QUARANTINE_BUCKET,
} from './mediaBuckets';
import {
  buildUniqueFileStem,
  type MediaObjectPath,
  resolveAvatarObjectPath,
  resolveCoverObjectPath,
  resolveDmImageObjectPath,
  resolveDmVoiceObjectPath,
  resolveImageType,
  resolveScopedMediaObjectPath,
} from './mediaPaths';
import type { MediaReviewPriority, MediaUploadSurface } from './uploadPolicy';

export type StoredMedia = { bucket: string; objectPath: string; contentType: string; byteLength: number };

export type MediaUploadKind = 'avatar' | 'cover' | 'comment' | 'dm_image' | 'dm_voice' | 'dm_video';

type MediaUploadRules = {
  surface: MediaUploadSurface;
  bucket: string;
  maxBytes: number;
  resolvePath: (ownerId: string, folder: string, reference: string, mimeType: MaybeText) => MediaObjectPath;
  /** The start of failure codes such as "avatar_file_too_large". */
  label: string;
  unreadableCode: 'VALIDATION_ERROR' | 'NETWORK_ERROR';
  texts: {
    wrongType: TranslationKey;
    tooLarge: TranslationKey;
    notRead: TranslationKey;
    /** If absent, the text depends on why the storage rejected the file. */
    notStored?: TranslationKey;
    empty?: TranslationKey;
  };
  /** For a file that is sent to review as soon as it is stored. If it can't be sent, it is removed again. */
  review?: {
    /** If this is "conversation", the review is linked to the conversation. Otherwise, it is linked to the member. */
    targetType: string;
    /** Replaces the priority of the surface. */
    priority?: MediaReviewPriority;
    /** The bucket for approved files. Without it, the file is visible during the review. */
    publishBucket?: string;
    failure: string;
    notQueued: TranslationKey;
  };
};

const PROFILE_PHOTO = {
  surface: 'avatar',
  bucket: UGC_QUARANTINE_BUCKET,
  maxBytes: PROFILE_AVATAR_MAX_BYTES,
  unreadableCode: 'VALIDATION_ERROR',
} as const;

const PROFILE_REVIEW = {
  publishBucket: PROFILE_AVATAR_BUCKET,
  failure: 'profile_media_review_enqueue_failed',
  notQueued: 'outcomes.photoNotSubmitted',
} as const;

/**
 * The server publishes a photo only if this path contains the ids of the comment's author and of the item that was
 * commented on.
 */
function buildCommentMediaObjectPath(userId: string, item: string, extension: string): string {
  return `${userId}/comments/${item}/${buildUniqueFileStem()}.${extension}`;
}

/** Members of the conversation can read a file as soon as its message is sent. */
const MESSAGE_FILE = {
  bucket: MESSAGE_MEDIA_BUCKET,
  maxBytes: DM_IMAGE_MAX_BYTES,
  unreadableCode: 'NETWORK_ERROR',
} as const;
const MESSAGE_REVIEW = { targetType: 'conversation', failure: 'media_moderation_enqueue_failed' };
const VOICE_NOT_SENT = 'outcomes.dmVoiceUpload';

export const MEDIA_UPLOADS: Record<MediaUploadKind, MediaUploadRules> = {
  avatar: {
    ...PROFILE_PHOTO,
    label: 'avatar',
    resolvePath: (ownerId, folder, ...file) => resolveAvatarObjectPath(`${ownerId}/${folder}`, ...file),
    texts: {
      wrongType: 'outcomes.avatarWrongType',
      tooLarge: 'outcomes.avatarTooLarge',
      notRead: 'outcomes.avatarNotRead',
      notStored: 'outcomes.avatarNotStored',
    },
    review: { ...PROFILE_REVIEW, targetType: 'profile_avatar' },
  },
  cover: {
    ...PROFILE_PHOTO,
    label: 'cover',
    resolvePath: (ownerId, folder, ...file) => resolveCoverObjectPath(`${ownerId}/${folder}`, ...file),
    texts: {
      wrongType: 'outcomes.coverWrongType',
      tooLarge: 'outcomes.coverTooLarge',
      notRead: 'outcomes.coverNotRead',
      notStored: 'outcomes.coverNotStored',
    },
    review: { ...PROFILE_REVIEW, targetType: 'profile_cover' },
  },
  /** Reviewed together with its comment. */
  comment: {
    surface: 'comment',
    bucket: UGC_QUARANTINE_BUCKET,
    maxBytes: DM_IMAGE_MAX_BYTES,
    resolvePath: (ownerId, item, ...file) => {
      const { extension, contentType } = resolveImageType(...file);
      return { objectPath: buildCommentMediaObjectPath(ownerId, item, extension), contentType };
    },
    label: 'comment_media',
    unreadableCode: 'NETWORK_ERROR',
    texts: {
      wrongType: 'outcomes.commentMediaType',
      tooLarge: 'outcomes.commentMediaSize',
      notRead: 'outcomes.commentMediaUpload',
    },
  },
  dm_image: {
    ...MESSAGE_FILE,
    surface: 'dm_image',
    resolvePath: resolveDmImageObjectPath,
    label: 'dm_image',
    texts: {
      wrongType: 'outcomes.dmImageType',
      tooLarge: 'outcomes.dmImageSize',
      notRead: 'outcomes.dmImageUpload',
    },
    review: {
      ...MESSAGE_REVIEW,
      notQueued: 'outcomes.dmImageReview',
    },
  },
  dm_video: {
    ...MESSAGE_FILE,
    surface: 'dm_video',
    resolvePath: resolveScopedMediaObjectPath,
    label: 'dm_video',
    texts: {
      wrongType: 'outcomes.dmVideoType',
      tooLarge: 'outcomes.dmVideoSize',
      notRead: 'outcomes.dmVideoUpload',
    },
    review: {
      ...MESSAGE_REVIEW,
      priority: 'high',
      notQueued: 'outcomes.dmVideoReview',
    },
  },
  dm_voice: {
    ...MESSAGE_FILE,
    surface: 'dm_voice',
    resolvePath: resolveDmVoiceObjectPath,
    label: 'dm_voice',
    texts: {
      wrongType: VOICE_NOT_SENT,
      tooLarge: 'outcomes.dmVoiceSize',
      notRead: VOICE_NOT_SENT,
      notStored: VOICE_NOT_SENT,
      empty: 'outcomes.dmVoiceEmpty',
    },
  },
};
