import type { SupabaseClient } from '@supabase/supabase-js';

import { cleanMedia, isPermanentRefusal } from '../_shared/cleanMedia.ts';
import { isFromJob, openServiceClient } from '../_shared/serviceKey.ts';

type Env = Record<string, string | undefined>;
type WaitingUpload = { id: string; object_path: string };

const QUARANTINE = 'ugc-quarantine';

/**
 * A run publishes no further uploads after this time. The database makes its next calls, such as those for pushes, only
 * after this function has responded.
 */
const RUN_MS = 5000;

/** A cache between the app and storage may still return a removed photo for this long. */
const CACHED_SECONDS = '3600';

const TARGETS = {
  profile: {
    bucket: 'avatars',
    listProcedure: 'list_publishable_profile_photos',
    finishProcedure: 'finish_profile_photo_publication',
  },
  comment: {
    bucket: 'message-media',
    listProcedure: 'list_publishable_comment_photos',
    finishProcedure: 'finish_comment_photo_publication',
  },
};

type Target = (typeof TARGETS)[keyof typeof TARGETS];

/** Returns the upload's address, or null if it can't be published. Throws if a retry may help. */
async function copyOutOfQuarantine(
  { storage }: SupabaseClient,
  bucket: string,
  path: string,
): Promise<string | null> {
  const file = await cleanMedia(storage.from(QUARANTINE), path);
  if (!file) return null;

  const { error } = await storage.from(bucket).upload(path, file.bytes, {
    contentType: file.type,
    cacheControl: CACHED_SECONDS,
    upsert: true,
  });
  if (isPermanentRefusal(error)) return null;
  if (error) throw error;
  return storage.from(bucket).getPublicUrl(path).data.publicUrl;
}

async function publish(client: SupabaseClient, target: Target, upload: WaitingUpload): Promise<void> {
  await client
    .from('media_upload_moderation_events')
    .update({ tried_at: new Date().toISOString() })
    .eq('id', upload.id)
    .throwOnError();
  const publicUrl = await copyOutOfQuarantine(client, target.bucket, upload.object_path);
  await client.rpc(target.finishProcedure, { p_id: upload.id, p_public_url: publicUrl }).throwOnError();
  await client.storage.from(QUARANTINE).remove([upload.object_path]);
}

async function removeUnshown(client: SupabaseClient): Promise<void> {
  const { data } = await client.rpc('list_unshown_files').throwOnError();
  const files: { bucket: string; path: string }[] = data;
  for (const { bucket, path } of files) {
    const { error } = await client.storage.from(bucket).remove([path]);
    if (error) throw error;
  }
}

/** With AUTO_APPROVE_UPLOADS=true, uploads that wait for review count as approved. */
export async function handler(request: Request, env: Env): Promise<Response> {
  if (!isFromJob(request, env)) return Response.json({ error: 'forbidden' }, { status: 403 });

  const startedAt = Date.now();
  const body: { target: keyof typeof TARGETS } = await request.json();
  const target = TARGETS[body.target];
  const client = openServiceClient(env);
  const { data, error } = await client.rpc(target.listProcedure, {
    p_auto_approve: env.AUTO_APPROVE_UPLOADS === 'true',
  });
  if (error) return Response.json({ error: error.message }, { status: 500 });

  const uploads: WaitingUpload[] = data;
  let finished = 0;
  let postponed = 0;
  // Publish one at a time. In parallel, a member's older photo could replace a newer one. The next run publishes the
  // remaining uploads.
  for (const upload of uploads) {
    if (Date.now() - startedAt > RUN_MS) break;
    await publish(client, target, upload).then(
      () => {
        finished += 1;
      },
      (cause: unknown) => {
        console.error(`Could not publish upload ${upload.id}.`, cause);
        postponed += 1;
      },
    );
  }
  await removeUnshown(client);
  return Response.json({ finished, postponed });
}
