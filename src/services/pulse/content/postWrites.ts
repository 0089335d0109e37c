import type { Json } from '@/core/backend/database.generated';
import { isPermissionError, isUniqueViolation } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { invalidateOnPulsePostPublish } from '@/core/cache/invalidation';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import type { PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { createUuid } from '@/platform/identity/crypto';
import { invalidatePromotableContent } from '@/services/create/promotableContent';
import {
  confirmCreatorMediaUpload,
  invokeProcessCreatorMediaAssets,
} from '@/services/media/creator/uploadIntents';

import { notifyLocalPulseContentPublished } from '../feedUpdates';
import { beginPulseWrite } from '../pulseWrite';
import { logPublishAuthDiagnostics } from './publishDiagnostics';

export const PULSE_POST_MAX_LENGTH = 5000;

export type PulsePostInput = {
  body: string;
  cityKey: string;
  linkedEventId?: string | null;
  linkedPlaceId?: string | null;
  matchId?: string | null;
  teamId?: string | null;
  countryCode?: string | null;
  visibility?: 'public' | 'followers_only' | 'private';
  /** An address that is public already. It waits for a moderator. */
  mediaUrl?: string | null;
  /** A photo or video that is uploaded, and published with the post. */
  preparedMediaUpload?: PreparedCreatorMediaUpload | null;
  metadata?: Record<string, Json | undefined>;
  /** The same for every retry of one publish. */
  clientPublishId?: string;
  /** Attempts without an answer that this post takes the place of, whether they were stored or not. */
  replacedPublishIds?: string[];
};

const fail = createFailures({ feature: 'pulse', action: 'post' });

function refuse(message: string, userMessage?: string): BackendErrorResult {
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
    return refuse('pulse_post_empty', 'Write something or add a photo before posting.');
  if (body.length > PULSE_POST_MAX_LENGTH) return refuse('pulse_post_too_long', 'This post is too long.');
  if (!trimToNull(input.cityKey))
    return refuse('pulse_post_city_key_required', 'Select a city before posting.');
  return (
    validateOptionalPulsePostUuid(input.linkedEventId, 'event_id') ??
    validateOptionalPulsePostUuid(input.linkedPlaceId, 'place_id')
  );
}

/** Answers the earlier row when an attempt of this publish has already been stored. */
async function storePost({ client, userId, account }: MemberOperation, input: PulsePostInput) {
  if (input.replacedPublishIds?.length) {
    const { error } = await client
      .from('pulse_posts')
      .update({ status: 'removed' })
      .eq('creator_id', userId)
      .in('metadata->>client_publish_id', input.replacedPublishIds);
    if (error) return { data: null, error };
  }
  const publishId = trimToNull(input.clientPublishId) ?? createUuid();
  const mediaUrl = trimToNull(input.mediaUrl);
  const row = {
    creator_id: userId,
    content_text: input.body.trim(),
    media_urls: mediaUrl ? [mediaUrl] : [],
    creator_media_asset_id: input.preparedMediaUpload?.assetId,
    city_key: input.cityKey.trim(),
    event_id: trimToNull(input.linkedEventId),
    place_id: trimToNull(input.linkedPlaceId),
    match_id: trimToNull(input.matchId),
    team_id: trimToNull(input.teamId),
    country_code: trimToNull(input.countryCode),
    visibility: input.visibility ?? 'public',
    metadata: { ...input.metadata, client_publish_id: publishId },
  };
  const inserted = await withTransientRetry(
    () => client.from('pulse_posts').insert(row).select('id').single(),
    account.isCurrent,
  );
  if (!isUniqueViolation(inserted.error)) return inserted;

  return client
    .from('pulse_posts')
    .select('id')
    .eq('creator_id', userId)
    .eq('metadata->>client_publish_id', publishId)
    .single();
}

function announceChange() {
  invalidatePromotableContent();
  invalidateOnPulsePostPublish();
  notifyLocalPulseContentPublished();
}

export async function createPulsePost(
  input: PulsePostInput,
): Promise<BackendResult<{ postId: string; assetId?: string }>> {
  const refusal = validate(input);
  if (refusal) return refusal;
  const write = await beginPulseWrite('post', 'Saving is not enabled in this build yet.');
  if (!write.ok) return write;

  const { data, error } = await storePost(write.data, input);
  if (!write.data.account.isCurrent()) return fail.accountChanged();
  if (error) {
    if (isPermissionError(error)) void logPublishAuthDiagnostics('pulse_post');
    return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  }

  const { assetId, byteSize, scanFramePaths } = input.preparedMediaUpload ?? {};
  if (assetId !== undefined) {
    const confirmed = await confirmCreatorMediaUpload(assetId, byteSize ?? 0, scanFramePaths);
    if (!confirmed.ok) return confirmed;
    invokeProcessCreatorMediaAssets(assetId);
  }
  announceChange();
  return createBackendSuccess({ postId: data.id, assetId });
}

/** Takes back a post of the member's own, for everyone. */
export async function withdrawPulsePost(postId: string): Promise<BackendResult<{ postId: string }>> {
  const write = await beginPulseWrite('withdrawPost', 'Saving is not enabled in this build yet.');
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
