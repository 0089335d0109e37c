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
import { mediaRoomSettings } from '../media-rooms/accessTokens';
import type { DenoRuntime } from './denoRuntime';

const FUNCTION_NAME = /^[a-z][a-z0-9-]*$/;

function findFunction(directory: string, name: string): string {
  const folder = path.join(directory, name);
  if (!FUNCTION_NAME.test(name) || !fs.existsSync(path.join(folder, 'handler.ts'))) {
    throw new Refusal(404, 'NOT_FOUND', 'Requested function was not found');
  }
  return folder;
}

function loadHandler(folder: string) {
  const file = path.join(folder, 'handler.ts');
  provideWebSocket();
  const { handler } = readRecord(requireTypeScript(file, __filename));
  if (typeof handler !== 'function') throw new Error(`${file} must export a function named "handler".`);
  return handler;
}

/** Whether `config.toml` lets the function check its callers itself. */
function checksItsCaller(directory: string, name: string): boolean {
  const file = path.join(directory, '../config.toml');
  const config = fs.existsSync(file) ? fs.readFileSync(file, 'utf8') : '';
  const [, settings = ''] = config.split(`[functions.${name}]`);
  return /^[^[]*\bverify_jwt\s*=\s*false/.test(settings);
}

export function createFunctionRoutes(
  services: Services,
  directory: string,
  settings: Record<string, string> = {},
  deno?: DenoRuntime,
) {
  const envFile = path.join(directory, '.env');
  const env = {
    // Approve photos and videos automatically. A developer who wants to review them can change this in `.env`.
    AUTO_APPROVE_UPLOADS: 'true',
    ...mediaRoomSettings(services),
    PUSH_SERVICE_URL: `${services.url}/push-service`,
    TICKETING_PARTNER_URL: `${services.url}/ticketing-partner`,
    ...(fs.existsSync(envFile) ? parseEnv(fs.readFileSync(envFile, 'utf8')) : {}),
    ...settings,
    SUPABASE_URL: services.url,
    // Newer hosted projects have keys of this kind. The first ones are named "default", and renewed ones aren't.
    SUPABASE_PUBLISHABLE_KEYS: JSON.stringify({ renewed: services.keys.publishableKey }),
    SUPABASE_SECRET_KEYS: JSON.stringify({ renewed: services.keys.secretKey }),
  };

  return new Hono().all('/:name/*', async (c) => {
    const name = c.req.param('name');
    // An API key alone is refused here, because it isn't a member's token.
    if (!checksItsCaller(directory, name) && (await identifyCaller(services, c)).role !== 'authenticated') {
      const hint = 'With a key, call only functions that config.toml gives verify_jwt = false.';
      throw new Refusal(401, 'UNAUTHORIZED_INVALID_JWT_FORMAT', `Invalid JWT. ${hint}`);
    }

    const folder = findFunction(directory, name);
    const request = new Request(c.req.url.replace('/functions/v1/', '/'), c.req.raw);
    const response: unknown = await (deno
      ? deno.call(folder, request, env)
      : loadHandler(folder)(request, env));
    if (!(response instanceof Response)) throw new Error(`The function ${name} answered no Response.`);
    // Copy the response, because headers can't be added to a fetched response.
    return new Response(response.body, response);
  });
}
