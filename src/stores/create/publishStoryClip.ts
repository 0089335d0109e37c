/*
 * Publishes a clip draft from the create flow by checking that it is ready, mapping it to the
 * input for captured media and passing that on to publishCapturedMedia. Refusals come back as
 * failed results with a text for the member, so callers have to check the result.
 */
import { t } from '@i18n/i18n';

import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToUndefined } from '@/core/text/trim';
import type { CreateDraft } from '@/domain/create/createDraft';
import { mapDraftToPublishCapturedMediaInput } from '@/domain/create/publish/capturedMediaInput';
import { isPulseClipDraft, resolveWorldCupStoryClipReadiness } from '@/domain/create/publish/clipDrafts';
import { type PublishedCapture, publishCapturedMedia } from '@/stores/media/publishCapturedMedia';

const fail = createFailures({ feature: 'create', action: 'publish_story_clip' });

function refuse(message: string, userMessage: string) {
  return fail.invalid(message, { sourceStatus: 'fallback', recoverable: false, userMessage });
}

/** Publishes a draft of the create flow that is a clip. Any other comes back without an answer. */
export async function publishStoryClipFromCreate({
  draft,
  publishAsHighlight,
  clientPublishId,
  backendEventId,
}: {
  draft: CreateDraft;
  publishAsHighlight: boolean;
  clientPublishId: string;
  /** Stands in for an event that the draft does not name. */
  backendEventId?: string;
}): Promise<BackendResult<PublishedCapture | null>> {
  // A success with null tells the caller that this draft isn't a clip, which differs from a
  // refusal.
  if (!isPulseClipDraft(draft)) return createBackendSuccess(null, 'disabled');
  const { canPublish, inlineHint } = resolveWorldCupStoryClipReadiness(draft);
  // The specific hint is preferred, and the general text is used only if there is none.
  if (!canPublish) return refuse('story_clip_not_ready', inlineHint ?? t('create.storyClip.notReady'));

  const input = mapDraftToPublishCapturedMediaInput(draft, { publishAsHighlight, clientPublishId });
  if (!input)
    return refuse('story_clip_missing_media', t('create.capturedMedia.refused.captured_media_missing_uri'));
  // The draft's own event wins: with "e1" in the draft and "e2" as backendEventId, "e1" is used. A
  // blank backendEventId becomes undefined, so it is never sent as an id.
  return publishCapturedMedia({ ...input, eventId: input.eventId ?? trimToUndefined(backendEventId) });
}
