import { CATALOG_OBJECT_NAMES, drawCatalogPicture } from '@dev/artwork/catalogPictures';
import { createBackendClient } from '@dev/backend/backendClient';

import { chunk } from '@/core/values/lists';
import { EVENT_IMAGES_BUCKET } from '@/domain/imagery/catalog/catalogEntry';

import { runScript } from './lib/runScript';

const UPLOADS_AT_ONCE = 8;

/**
 * Uploads the fallback pictures to a hosted project's bucket. Existing pictures are kept, unless `--replace` is given.
 */
runScript(async () => {
  const { SUPABASE_URL: url, SUPABASE_SERVICE_ROLE_KEY: key } = process.env;
  if (!url || !key)
    throw new Error('Set SUPABASE_URL and SUPABASE_SERVICE_ROLE_KEY to those of the project.');
  const upsert = process.argv.includes('--replace');
  const bucket = createBackendClient(url, key).storage.from(EVENT_IMAGES_BUCKET);

  let uploaded = 0;
  async function upload(name: string) {
    const { error } = await bucket.upload(name, await drawCatalogPicture(name), {
      contentType: 'image/jpeg',
      upsert,
    });
    if (!error) uploaded += 1;
    else if (!/already exists/i.test(error.message)) throw new Error(`${name}: ${error.message}`);
  }

  for (const names of chunk(CATALOG_OBJECT_NAMES, UPLOADS_AT_ONCE)) await Promise.all(names.map(upload));
  console.log(`Uploaded ${uploaded} pictures; ${CATALOG_OBJECT_NAMES.length - uploaded} were already there.`);
});
