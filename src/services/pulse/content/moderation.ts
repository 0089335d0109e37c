import type { BackendClient } from '@/core/backend/client';
import { isNetworkError, isPermissionError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { firstNonBlank } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { isKeyOf, readRecord } from '@/core/values/read';
import { isStaffRole } from '@/domain/auth/staffRole';
import { readProfileRole } from '@/services/auth/profileRole';

import { notifyLocalPulseContentPublished } from '../feedUpdates';
import { beginPulseWrite } from '../pulseWrite';
import { type AuthorMedia, removeAuthorMediaBestEffort } from './authorMedia';

const TABLES = {
  post: 'pulse_posts',
  clip: 'pulse_clips',
  story: 'pulse_clips',
  activity: 'pulse_activity',
} as const;

const ACTIONS = {
  hide: { status: 'hidden', recordedAs: 'hide' },
  remove: { status: 'removed', recordedAs: 'remove' },
  reinstate: { status: 'active', recordedAs: 'restore' },
};

const FINAL = { sourceStatus: 'fallback', recoverable: false } as const;
const fail = createFailures({ feature: 'pulse', action: 'moderate' }, 'write');

const writeFailure = (error: unknown, unreachable: string) =>
  fail.fromDatabase(error, {
    unreachable,
    sourceStatus: 'fallback',
    recoverable: isPermissionError(error) || isNetworkError(error),
  });

function changeStatus(client: BackendClient, type: keyof typeof TABLES, id: string, status: string) {
  return client.from(TABLES[type]).update({ status }).eq('id', id).select('*').maybeSingle();
}

function listMedia(row: NonNullable<Awaited<ReturnType<typeof changeStatus>>['data']>): AuthorMedia | null {
  // The server itself takes care of the files that it published.
  if ('creator_media_asset_id' in row && row.creator_media_asset_id) return null;
  if ('media_urls' in row) return { authorId: row.creator_id, urls: row.media_urls };
  if (!('media_url' in row)) return null;
  const objectPath = firstNonBlank(row.media_path, readRecord(row.metadata).media_path);
  return { authorId: row.creator_id, urls: [row.media_url, row.thumbnail_url], objectPath };
}

/** Hiding or removing content permanently deletes its files, except those that the server published. */
export async function moderatePulseContent(
  contentId: string,
  action: keyof typeof ACTIONS,
  contentType = 'post',
): Promise<BackendResult<{ moderated: true }>> {
  if (!isUuid(contentId)) return fail.invalid('content_id_not_backend_uuid', FINAL);
  if (!isKeyOf(TABLES, contentType)) {
    return fail.withCode('SCHEMA_UNAVAILABLE', 'unsupported_moderation_target', {
      recoverable: false,
      userMessage: 'outcomes.moderationNotForType',
    });
  }
  const write = await beginPulseWrite('moderate', 'outcomes.moderationDisabled');
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const { role } = await readProfileRole(userId);
  if (!isStaffRole(role))
    return fail.withCode('RLS_DENIED', 'moderation_not_allowed', {
      ...FINAL,
      userMessage: 'outcomes.noAccessYet',
    });

  const { status, recordedAs } = ACTIONS[action];
  const changed = await changeStatus(client, contentType, contentId, status);
  if (changed.error) return writeFailure(changed.error, 'moderation_write_failed');
  // If row-level security forbids the update, Postgres reports no error and updates no row.
  if (!changed.data) return fail.notFound('moderation_target_not_found', FINAL);
  notifyLocalPulseContentPublished();

  const { error } = await client.from('pulse_moderation_actions').insert({
    moderator_user_id: userId,
    content_id: contentId,
    content_type: contentType,
    action: recordedAs,
  });
  if (error) return writeFailure(error, 'moderation_action_failed');

  const media = action === 'reinstate' ? null : listMedia(changed.data);
  if (media) void removeAuthorMediaBestEffort(media);
  return createBackendSuccess({ moderated: true });
}
