import type { SupabaseClient } from '@supabase/supabase-js';

import { cleanMedia, isTemporaryRefusal } from '../_shared/cleanMedia.ts';
import { withCorsHeaders } from '../_shared/cors.ts';
import { isFromJob, openServiceClient } from '../_shared/serviceKey.ts';

type Env = Record<string, string | undefined>;

type Asset = {
  id: string;
  owner_id: string | null;
  status: string;
  quarantine_path: string;
  scan_frame_paths: string[];
};

type StoredFile = { bucket: string; path: string };

const QUARANTINE = 'ugc-quarantine';
const PUBLIC_BUCKETS = ['pulse-clips', 'scene-media', 'highlight-media'];
const BUCKETS = [QUARANTINE, 'ugc-published-private', 'ugc-withheld', ...PUBLIC_BUCKETS];

/**
 * Keep this short. After a clip becomes private, a cache between the app and storage may still return its file for this
 * long.
 */
const CACHED_SECONDS = '300';

const ENDED = ['rejected', 'failed', 'cancelled', 'delete_requested'];
const EXTENSIONS: Record<string, string> = {
  'image/jpeg': 'jpg',
  'video/quicktime': 'mov',
  'video/x-m4v': 'm4v',
};

/** An asset's folder has the same path in each bucket. */
const folderOf = ({ quarantine_path: path }: Asset) => path.slice(0, path.lastIndexOf('/'));

async function listFiles({ storage }: SupabaseClient, asset: Asset): Promise<StoredFile[]> {
  const folder = folderOf(asset);
  const lists = BUCKETS.map(async (bucket) => {
    const { data, error } = await storage.from(bucket).list(folder);
    if (error) throw error;
    return data.map(({ name }) => ({ bucket, path: `${folder}/${name}` }));
  });
  return (await Promise.all(lists)).flat();
}

async function removeFiles({ storage }: SupabaseClient, files: StoredFile[]): Promise<void> {
  for (const bucket of new Set(files.map((file) => file.bucket))) {
    const paths = files.filter((file) => file.bucket === bucket).map(({ path }) => path);
    const { error } = await storage.from(bucket).remove(paths);
    if (error) throw error;
  }
}

/** Stores a clean copy at a path to which members can't upload. */
async function storeClean(
  { storage }: SupabaseClient,
  asset: Asset,
  source: string | undefined,
  name: string,
): Promise<{ path: string; type: string } | null> {
  const quarantine = storage.from(QUARANTINE);
  const file = source ? await cleanMedia(quarantine, source) : null;
  if (!file) return null;

  const extension = EXTENSIONS[file.type] ?? file.type.slice(file.type.indexOf('/') + 1);
  const path = `${folderOf(asset)}/${name}.${extension}`;
  const { error } = await quarantine.upload(path, file.bytes, {
    contentType: file.type,
    cacheControl: CACHED_SECONDS,
    upsert: true,
  });
  if (error) throw error;
  return { path, type: file.type };
}

async function scan(client: SupabaseClient, asset: Asset, autoApprove: boolean): Promise<string> {
  const media = await storeClean(client, asset, asset.quarantine_path, 'media');
  const firstFrame = media?.type.startsWith('video/') ? asset.scan_frame_paths[0] : undefined;
  const poster = await storeClean(client, asset, firstFrame, 'poster');
  const { data } = await client
    .rpc('finish_creator_media_scan', {
      p_asset_id: asset.id,
      p_mime_type: media?.type ?? null,
      p_path: media?.path ?? null,
      p_poster_path: poster?.path ?? null,
      p_auto_approve: autoApprove,
    })
    .throwOnError();
  return data;
}

async function publish(client: SupabaseClient, asset: Asset): Promise<void> {
  const files = await listFiles(client, asset);
  const { data: bucket } = await client.rpc('place_creator_media', { p_asset_id: asset.id }).throwOnError();
  if (!bucket) return removeFiles(client, files);

  const placed = new Set(files.filter((file) => file.bucket === bucket).map(({ path }) => path));
  for (const { bucket: source, path } of files) {
    if (placed.has(path) || !/\/(media|poster)\.\w+$/.test(path)) continue;
    const { error } = await client.storage.from(source).copy(path, path, { destinationBucket: bucket });
    if (error) throw error;
    placed.add(path);
  }

  const addressOf = (name: string) => {
    const path = [...placed].find((candidate) => candidate.startsWith(`${folderOf(asset)}/${name}.`));
    return path && client.storage.from(bucket).getPublicUrl(path).data.publicUrl;
  };
  const isPublic = PUBLIC_BUCKETS.includes(bucket);
  const [media, poster] = [addressOf('media'), addressOf('poster')];
  if (!media) throw new Error('The file is gone.');
  await client
    .rpc('show_creator_media', {
      p_asset_id: asset.id,
      p_bucket: bucket,
      p_url: isPublic ? media : null,
      p_poster_url: (isPublic && poster) || null,
    })
    .throwOnError();
  await removeFiles(
    client,
    files.filter((file) => file.bucket !== bucket),
  );
}

async function process(client: SupabaseClient, asset: Asset, autoApprove: boolean): Promise<void> {
  const status = asset.status === 'scanning' ? await scan(client, asset, autoApprove) : asset.status;
  const isEnded = !asset.owner_id || ENDED.includes(status);
  if (!isEnded && status !== 'human_review') return publish(client, asset);

  const files = await listFiles(client, asset);
  // An upload may wait for staff for days. It already has its poster then, so the video's frames aren't needed any
  // more.
  await removeFiles(client, isEnded ? files : files.filter(({ path }) => path.includes('.frame-')));
}

/**
 * Each call processes at most one asset, because a hosted function has little time and memory. A job calls this every
 * few seconds while assets are waiting, and the app calls it for a member's own asset. With AUTO_APPROVE_UPLOADS=true,
 * uploads aren't reviewed.
 */
async function answer(request: Request, env: Env): Promise<Response> {
  const client = openServiceClient(env);
  const token = request.headers.get('Authorization')?.replace('Bearer ', '') ?? '';
  const body: { assetId?: string; abandoned?: boolean } = await request.json().catch(() => ({}));

  const isJob = isFromJob(request, env);
  const caller = isJob ? null : (await client.auth.getUser(token)).data.user;
  if (!isJob && !(caller && body.assetId))
    return Response.json({ ok: false, error: 'forbidden' }, { status: 403 });

  if (isJob && body.abandoned) {
    const { data } = await client.rpc('list_abandoned_uploads').throwOnError();
    const files: StoredFile[] = data;
    await removeFiles(client, files);
    return Response.json({ ok: true });
  }

  const { data } = await client
    .rpc('claim_creator_media', { p_asset_id: body.assetId ?? null, p_owner_id: caller?.id ?? null })
    .throwOnError();
  const [asset]: Asset[] = data;
  if (!asset) return Response.json({ ok: true });

  const outcome = await process(client, asset, env.AUTO_APPROVE_UPLOADS === 'true').then(
    () => ({ p_has_failed: false }),
    (cause: unknown) => {
      console.error(`Could not process the upload ${asset.id}: ${String(cause)}`);
      return { p_has_failed: true, p_was_refused: isTemporaryRefusal(cause) };
    },
  );
  await client.rpc('close_creator_media_run', { p_asset_id: asset.id, ...outcome }).throwOnError();
  return Response.json({ ok: true });
}

export function handler(request: Request, env: Env): Promise<Response> {
  return withCorsHeaders(request, () =>
    answer(request, env).catch((cause: unknown) => {
      console.error('Uploads could not be processed.', cause);
      return Response.json({ ok: false, error: 'internal_error' }, { status: 500 });
    }),
  );
}
