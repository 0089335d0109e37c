import type { TranslationKey } from '@i18n/translationKey';

import type { Json } from '@/core/backend/database.generated';
import { createFailures } from '@/core/backend/failures';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { invalidateOnPulsePostPublish } from '@/core/cache/invalidation';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import type { PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { invalidatePromotableContent } from '@/services/create/promotableContent';

import { notifyLocalPulseContentPublished } from '../feedUpdates';
import { beginPulseWrite } from '../pulseWrite';
import { beginPublicationAttempt, publishPulseContent } from './publications';

const PULSE_POST_MAX_LENGTH = 5000;

export type PulsePostInput = {
  body: string;
  cityKey: string;
  linkedEventId?: string | null;
  linkedPlaceId?: string | null;
  matchId?: string | null;
  teamId?: string | null;
  countryCode?: string | null;
  visibility?: 'public' | 'followers_only' | 'private';
  /** The URL of a photo or video that the member has uploaded before. The server refuses any other URL. */
  mediaUrl?: string | null;
  preparedMediaUpload?: PreparedCreatorMediaUpload | null;
  metadata?: Record<string, Json | undefined>;
};

const fail = createFailures({ feature: 'pulse', action: 'post' }, 'write');

function refuse(message: string, userMessage?: TranslationKey): BackendErrorResult {
  return fail.invalid(message, { sourceStatus: 'fallback', recoverable: false, userMessage });
}

export function validateOptionalPulsePostUuid(
  value: string | null | undefined,
  field: string,
): BackendErrorResult | null {
  const id = trimToNull(value);
  return id === null || isUuid(id) ? null : refuse(`${field}_not_backend_uuid`);
}

function validate(input: PulsePostInput): BackendErrorResult | null {
  const body = input.body.trim();
  if (!body && !trimToNull(input.mediaUrl) && !input.preparedMediaUpload)
    return refuse('pulse_post_empty', 'outcomes.pulseWriteSomethingOrAddAPhoto');
  if (body.length > PULSE_POST_MAX_LENGTH)
    return refuse('pulse_post_too_long', 'outcomes.pulseThisPostIsTooLong');
  if (!trimToNull(input.cityKey))
    return refuse('pulse_post_city_key_required', 'outcomes.pulseSelectACityBeforePosting');
  return (
    validateOptionalPulsePostUuid(input.linkedEventId, 'event_id') ??
    validateOptionalPulsePostUuid(input.linkedPlaceId, 'place_id')
  );
}

function announceChange() {
  invalidatePromotableContent();
  invalidateOnPulsePostPublish();
  notifyLocalPulseContentPublished();
}

/** With `preparedMediaUpload`, the post's text is visible while the file is still being processed. */
export async function createPulsePost(
  input: PulsePostInput,
  attempt = beginPublicationAttempt(),
): Promise<BackendResult<{ postId: string; assetId?: string }>> {
  const refusal = validate(input);
  if (refusal) return refusal;

  const mediaUrl = trimToNull(input.mediaUrl);
  const published = await publishPulseContent(attempt, {
    posts: [
      {
        content_text: input.body.trim(),
        media_urls: mediaUrl ? [mediaUrl] : [],
        city_key: input.cityKey.trim(),
        event_id: trimToNull(input.linkedEventId),
        place_id: trimToNull(input.linkedPlaceId),
        match_id: trimToNull(input.matchId),
        team_id: trimToNull(input.teamId),
        country_code: trimToNull(input.countryCode),
        visibility: input.visibility ?? 'public',
        metadata: input.metadata ?? {},
      },
    ],
    media: input.preparedMediaUpload,
  });
  if (!published.ok) return published;
  announceChange();
  const [postId = ''] = published.data;
  return createBackendSuccess({ postId, assetId: input.preparedMediaUpload?.assetId });
}

export async function withdrawPulsePost(postId: string): Promise<BackendResult<{ postId: string }>> {
  const write = await beginPulseWrite('withdrawPost', 'outcomes.savingDisabled');
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const { data, error } = await client
    .from('pulse_posts')
    .update({ status: 'removed' })
    .match({ id: postId, creator_id: userId })
    .select('id')
    .maybeSingle();
  if (error) return fail.fromDatabase(error);
  if (!data) return fail.notFound('post_not_found');
  announceChange();
  return createBackendSuccess({ postId });
}
