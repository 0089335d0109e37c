import { once } from 'node:events';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { join } from 'node:path';

import { getRequestListener } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

import { listenLocally } from '../listenLocally';

export interface AppServer {
  url: string;
  /** The settings are added at run time, so that one build works with any backend. */
  serve: (root: string, settings: Record<string, string>) => void;
  stop: () => Promise<void>;
}

/** Opens the app's port first, because the backend needs the app's address when it starts. */
export async function openAppServer(port: number): Promise<AppServer> {
  let site = new Hono().all('*', (c) => c.text('Oravine is starting…', 503, { Refresh: '2' }));
  const answer = getRequestListener((request) => site.fetch(request), { overrideGlobalObjects: false });
  const server = createServer((request, response) => void answer(request, response));
  const url = await listenLocally(server, port, 'ORAVINE_PORT');

  return {
    url,
    serve(root, settings) {
      site = createSite(root, settings);
    },
    async stop() {
      server.close().closeAllConnections();
      await once(server, 'close');
    },
  };
}

function createSite(root: string, settings: Record<string, string>) {
  const json = JSON.stringify(settings).replaceAll('<', '\\u003c');
  const settingsScript = `<script>globalThis.__ORAVINE_SETTINGS__=${json}</script>`;

  const site = new Hono();
  for (const path of [
    '/_expo/*',
    '/assets/*',
    '/favicon.ico',
    '/og/oravine-event-default.png',
    '/og-oravine.png',
  ]) {
    site.get(path, async (c, next) => {
      // In these folders, file names contain a hash of the content, so the files can be cached forever.
      if (path.endsWith('*')) c.header('Cache-Control', 'public, max-age=31536000, immutable');
      await next();
    });
    site.get(path, serveStatic({ root }), (c) => c.text('Not found', 404, { 'Cache-Control': 'no-store' }));
  }
  return site.get('*', async (c) => {
    const page = await readFile(join(root, 'index.html'), 'utf8');
    return c.html(
      page.replace('</head>', () => `${settingsScript}</head>`),
      200,
      { 'Cache-Control': 'no-store' },
    );
  });
}
