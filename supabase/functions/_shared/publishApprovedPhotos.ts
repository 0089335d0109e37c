import { createClient, type SupabaseClient } from '@supabase/supabase-js';

type Env = Record<string, string | undefined>;
type WaitingPhoto = { id: string; object_path: string };

/** Where one kind of photo goes, and the procedures that list it and record its address. */
type Publication = { bucket: string; listProcedure: string; finishProcedure: string };

const QUARANTINE = 'ugc-quarantine';

/** A missing file, or one that the bucket refuses for its type or size, will not do better next time. */
function isPermanent(error: Error): boolean {
  return 'status' in error && [400, 404, 413, 415].includes(Number(error.status));
}

/** The photo's address, or null for a photo that cannot be published. Throws when it is worth trying again. */
async function copyOutOfQuarantine(
  { storage }: SupabaseClient,
  bucket: string,
  path: string,
): Promise<string | null> {
  const file = await storage.from(QUARANTINE).download(path);
  const { error } = file.error
    ? file
    : await storage.from(bucket).upload(path, await file.data.arrayBuffer(), {
        contentType: file.data.type,
        cacheControl: '31536000',
        upsert: true,
      });

  if (!error) return storage.from(bucket).getPublicUrl(path).data.publicUrl;
  if (isPermanent(error)) return null;
  throw error;
}

async function publish(client: SupabaseClient, kind: Publication, photo: WaitingPhoto): Promise<void> {
  const publicUrl = await copyOutOfQuarantine(client, kind.bucket, photo.object_path);
  await client.rpc(kind.finishProcedure, { p_id: photo.id, p_public_url: publicUrl }).throwOnError();
  await client.storage.from(QUARANTINE).remove([photo.object_path]);
}

/** Publishes approved photos. With AUTO_APPROVE_UPLOADS=true, pending ones count as approved. */
export async function publishApprovedPhotos(
  kind: Publication,
  request: Request,
  env: Env,
): Promise<Response> {
  const { SUPABASE_URL: url, SUPABASE_SERVICE_ROLE_KEY: serviceKey } = env;
  if (!url || !serviceKey || request.headers.get('Authorization') !== `Bearer ${serviceKey}`) {
    return Response.json({ error: 'forbidden' }, { status: 403 });
  }

  const client = createClient(url, serviceKey, { auth: { persistSession: false, autoRefreshToken: false } });
  const { data, error } = await client.rpc(kind.listProcedure, {
    p_auto_approve: env.AUTO_APPROVE_UPLOADS === 'true',
  });
  if (error) return Response.json({ error: error.message }, { status: 500 });

  const photos: WaitingPhoto[] = data;
  let postponed = 0;
  // One at a time and oldest first, so that a member's newest photo is the one that stays.
  for (const photo of photos) {
    await publish(client, kind, photo).catch((cause: unknown) => {
      console.error(`Could not publish upload ${photo.id}.`, cause);
      postponed += 1;
    });
  }
  return Response.json({ finished: photos.length - postponed, postponed });
}
