import { getSupabaseSafe } from '@/core/backend/client';
import { captureError } from '@/core/telemetry/captureError';
import { setRemoteFallbackMediaRecords } from '@/domain/imagery/catalog/remoteOverrides';

let load: Promise<number> | undefined;

async function loadOverrides(): Promise<number> {
  const client = getSupabaseSafe();
  if (!client) return 0;

  const { data: rows } = await client
    .from('event_images')
    .select('slug, public_url')
    .contains('tags', ['fallback_catalog'])
    .throwOnError();
  setRemoteFallbackMediaRecords(rows.map((row) => ({ key: row.slug, publicUrl: row.public_url })));
  return rows.length;
}

/** Loads the pictures that replace built-in ones, and returns their number. */
export function hydrateFallbackMediaCatalog(): Promise<number> {
  load ??= loadOverrides().catch((error: unknown) => {
    load = undefined;
    captureError(error, { feature: 'app', source: 'fallbackMediaCatalogService.hydrate' });
    return 0;
  });
  return load;
}
