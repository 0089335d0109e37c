/*
 * Turns a draft of the create flow into a Pulse post. The draft is checked first, then its media
 * is resolved, and only then is the post built and handed to the post service, so a refusal in an
 * early step leaves nothing published. The attempt's publicationId also serves as the upload id,
 * which ties the media to the same attempt.
 */
import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess, type UserMessage } from '@/core/backend/result';
import { trimToNull, trimToUndefined } from '@/core/text/trim';
import type { CreateDraft } from '@/domain/create/createDraft';
import { resolvePostUpdatePublishIds } from '@/domain/create/postUpdateContext';
import {
  findPostUpdateProblem,
  GENERAL_POST_UPDATE_CATEGORY,
  isWorldCupPostUpdateCreate,
  USER_CREATED_PULSE_SOURCE,
  WORLD_CUP_POST_UPDATE_CATEGORY,
} from '@/domain/create/publish/postUpdate';
import { mapCreateVisibilityToPulsePostVisibility } from '@/domain/create/publish/postVisibility';
import type { PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { PULSE_CLIP_BUCKET } from '@/domain/media/mediaBuckets';
import { isLocalMediaUri, persistableRemoteMediaUrl } from '@/domain/media/mediaUri';
import { prepareCreatorMediaUpload } from '@/services/media/creator/prepareUpload';
import { createPulsePost } from '@/services/pulse/content/postWrites';
import type { PublicationAttempt } from '@/services/pulse/content/publications';

/**
 * At most one field is set: mediaUrl for a file that is already online, preparedMediaUpload for a
 * local one. Both are missing for a post without media.
 */
type PostMedia = { mediaUrl?: string; preparedMediaUpload?: PreparedCreatorMediaUpload };

const fail = createFailures({ feature: 'create', action: 'publish_post_update' });
/**
 * Matches the extension at the end or before a query, in any case: "clip.MOV?x=1" is a video,
 * "clip.mp4.jpg" isn't.
 */
const VIDEO_FILE = /\.(mp4|mov|m4v)(\?.*)?$/i;

/**
 * Marked as not recoverable, because the same draft would be refused again until the member
 * changes it.
 */
function refuse(message: string, userMessage: UserMessage) {
  return fail.invalid(message, { sourceStatus: 'fallback', recoverable: false, userMessage });
}

async function resolvePostUpdatePublishMediaUrl(
  { mediaUrl, mediaType, visibility }: CreateDraft,
  clientUploadId: string,
  abortSignal: AbortSignal,
): Promise<BackendResult<PostMedia>> {
  const localUri = trimToNull(mediaUrl);
  if (!localUri) return createBackendSuccess({});
  // Checked before the local case, so media that is already online skips the upload. An address
  // that is neither is refused.
  const remoteUrl = persistableRemoteMediaUrl(localUri);
  if (remoteUrl) return createBackendSuccess({ mediaUrl: remoteUrl });
  if (!isLocalMediaUri(localUri))
    return refuse('pulse_post_media_uri_invalid', 'create.postUpdate.chooseFromLibrary');

  // The file name can make it a video even if the draft's mediaType doesn't say so.
  const prepared = await prepareCreatorMediaUpload({
    localUri,
    mediaType: mediaType === 'video' || VIDEO_FILE.test(localUri) ? 'video' : 'photo',
    clientUploadId,
    visibility,
    publishedBucket: PULSE_CLIP_BUCKET,
    surface: 'pulse_post',
    abortSignal,
  });
  return prepared.ok ? createBackendSuccess({ preparedMediaUpload: prepared.data }) : prepared;
}

export async function publishPostUpdateFromCreate(
  draft: CreateDraft,
  attempt: PublicationAttempt,
  abortSignal: AbortSignal,
): ReturnType<typeof createPulsePost> {
  const worldCup = isWorldCupPostUpdateCreate(draft);
  const problem = findPostUpdateProblem(draft);
  if (problem) return refuse('post_update_not_ready', () => problem);

  const media = await resolvePostUpdatePublishMediaUrl(draft, attempt.publicationId, abortSignal);
  if (!media.ok) return media;
  // liveSessionId is split off because it belongs in the metadata, not among the post's own links.
  const { liveSessionId, ...links } = resolvePostUpdatePublishIds(draft, { worldCup });
  // A World Cup draft overrides its own context type with "world_cup". Any other keeps its type,
  // or gets "city_only" if it has none.
  const post = {
    ...links,
    ...media.data,
    body: draft.description,
    cityKey: draft.cityKey ?? '',
    visibility: mapCreateVisibilityToPulsePostVisibility(draft.visibility),
    metadata: {
      category: worldCup ? WORLD_CUP_POST_UPDATE_CATEGORY : GENERAL_POST_UPDATE_CATEGORY,
      source: USER_CREATED_PULSE_SOURCE,
      title: trimToNull(draft.title),
      postUpdateContextType: worldCup ? 'world_cup' : (draft.postUpdateContextType ?? 'city_only'),
      liveSessionId: trimToUndefined(liveSessionId),
    },
  };
  return createPulsePost(post, attempt);
}
