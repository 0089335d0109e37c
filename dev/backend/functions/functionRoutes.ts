import fs from 'node:fs';
import path from 'node:path';
import { parseEnv } from 'node:util';

import { Hono } from 'hono';
import { require as requireTypeScript } from 'tsx/cjs/api';

import { readRecord } from '@/core/values/read';

import { provideWebSocket } from '../backendClient';
import { identifyCaller } from '../gateway/callers';
import { Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';

const FUNCTION_NAME = /^[a-z][a-z0-9-]*$/;

function loadHandler(directory: string, name: string) {
  const file = path.join(directory, name, 'handler.ts');
  if (!FUNCTION_NAME.test(name) || !fs.existsSync(file)) {
    throw new Refusal(404, 'NOT_FOUND', 'Requested function was not found');
  }
  provideWebSocket();
  const { handler } = readRecord(requireTypeScript(file, __filename));
  if (typeof handler !== 'function') throw new Error(`${file} must export a function named "handler".`);
  return handler;
}

/** Runs `<directory>/<name>/handler.ts` for callers who hold an API key or a live token. */
export function createFunctionRoutes(
  services: Services,
  directory: string,
  settings: Record<string, string> = {},
) {
  const envFile = path.join(directory, '.env');
  const env = {
    // Photos wait for the review page only where somebody asks for that.
    AUTO_APPROVE_UPLOADS: 'true',
    ...(fs.existsSync(envFile) ? parseEnv(fs.readFileSync(envFile, 'utf8')) : {}),
    ...settings,
    SUPABASE_URL: services.url,
    SUPABASE_ANON_KEY: services.keys.publishableKey,
    SUPABASE_SERVICE_ROLE_KEY: services.keys.secretKey,
  };

  return new Hono().all('/:name/*', async (c) => {
    await identifyCaller(services, c);
    const name = c.req.param('name');
    const response: unknown = await loadHandler(directory, name)(c.req.raw, env);
    if (!(response instanceof Response)) throw new Error(`The function ${name} answered no Response.`);
    // A copy, since the headers of a fetched response cannot be added to.
    return new Response(response.body, response);
  });
}
