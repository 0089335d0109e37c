import { Hono } from 'hono';

import { createBackendClient } from '../backendClient';
import type { BackendAddress } from '../backendOptions';
import { openHttpServer } from '../gateway/httpServer';
import { asRefusal } from '../gateway/refusal';
import { requireLoopbackName } from '../gateway/staffPages';
import { openPool } from '../postgres/connections';
import { createReviewRoutes } from './reviewRoutes';

const FILE_LINK_SECONDS = 3600;

/** Unless the database runs on this machine, its certificate must be valid. By default, connections aren't encrypted. */
function encryptConnection(databaseUrl: string): string {
  const url = new URL(databaseUrl);
  const isLocal = url.hostname === 'localhost' || url.hostname === '127.0.0.1';
  if (!isLocal && !url.searchParams.has('sslmode')) url.searchParams.set('sslmode', 'verify-full');
  return url.href;
}

/** Serves the review page of a project on a free port of this machine. */
export async function openReviewServer({
  url,
  secretKey,
  databaseUrl,
}: Pick<BackendAddress, 'url' | 'secretKey' | 'databaseUrl'>) {
  const { storage } = createBackendClient(url, secretKey);
  /** Needs one request for all files of an item, because a reported chat can have a hundred photos. */
  async function linkFiles(bucket: string, names: string[]) {
    const { data, error } = await storage.from(bucket).createSignedUrls(names, FILE_LINK_SECONDS);
    // Without the links, staff would decide without seeing the pictures.
    if (error) throw error;
    // A file that no longer exists gets no link. The page then shows a broken picture.
    return data.map(({ signedUrl, path }) => signedUrl ?? `${url}/storage/v1/object/${bucket}/${path}`);
  }

  const pool = openPool(encryptConnection(databaseUrl));
  await pool.query('select from public.watch_events limit 1');
  const http = await openHttpServer(0);
  http.serve(
    new Hono()
      .use(requireLoopbackName)
      .route('/dev/review', createReviewRoutes({ pool, linkFiles, hasInbox: false }))
      .onError((error, c) => {
        const { status, message } = asRefusal(error);
        return c.text(message, status);
      }),
  );
  return {
    url: `${http.url}/dev/review`,
    async stop() {
      await http.stop();
      await pool.end();
    },
  };
}
