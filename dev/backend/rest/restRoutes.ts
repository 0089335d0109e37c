import { Hono, type Context } from 'hono';

import { parseJson, readRecord } from '@/core/values/read';

import { identifyCaller, requireApiKey, signToken } from '../gateway/callers';
import { asRefusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';
import type { SocketReply } from '../socketRequests';
import type { Postgrest } from './postgrest';
import { isSchemaErrorCode } from './schemaErrors';

const FORWARDED_HEADERS =
  /^(accept|(accept|content)-profile|content-type|prefer|range|user-agent|x-client-info)$/;
const RETURNED_HEADERS = ['content-type', 'content-range', 'preference-applied', 'location'];

/** PostgREST 12 has another error code for an unknown table than hosted projects. */
function translateMissingTable(reply: SocketReply, resource: string): SocketReply {
  if (reply.status !== 404 || resource.startsWith('rpc/')) return reply;
  const { code, message } = readRecord(parseJson(reply.body.toString()));
  if (code && message !== `relation "public.${resource}" does not exist`) return reply;

  const error = {
    code: 'PGRST205',
    details: null,
    hint: null,
    message: `Could not find the table 'public.${resource}' in the schema cache`,
  };
  return { ...reply, body: Buffer.from(JSON.stringify(error)) };
}

function toResponse({ status, headers, body }: SocketReply): Response {
  const kept = RETURNED_HEADERS.flatMap((name) => (headers[name] ? [[name, String(headers[name])]] : []));
  return new Response(body.length > 0 ? new Uint8Array(body) : null, {
    status,
    headers: Object.fromEntries(kept),
  });
}

export function createRestRoutes(services: Services, postgrest: Postgrest) {
  async function forward(c: Context, method: string): Promise<SocketReply> {
    const claims = await identifyCaller(services, c);
    const { pathname, search } = new URL(c.req.url);
    const resource = pathname.slice('/rest/v1/'.length);
    const body = Buffer.from(await c.req.arrayBuffer());
    const reply = await postgrest.send({
      method,
      path: `/${resource}${search}`,
      headers: {
        ...Object.fromEntries(
          Object.entries(c.req.header()).filter(([name]) => FORWARDED_HEADERS.test(name)),
        ),
        authorization: `Bearer ${await signToken(services.keys.signingSecret, claims)}`,
        'content-length': String(body.length),
        'x-forwarded-for': '127.0.0.1',
      },
      body,
    });
    return translateMissingTable(reply, resource);
  }

  function reportSchemaError(c: Context, reply: SocketReply): void {
    const { code, message } = readRecord(parseJson(reply.body.toString()));
    if (typeof code !== 'string' || !isSchemaErrorCode(code)) return;
    services.reportSchemaError({ request: `${c.req.method} ${c.req.path}`, code, message: String(message) });
  }

  return new Hono()
    .all('/*', async (c) => {
      requireApiKey(services.keys, c.req.header('apikey'));
      const reply = await forward(c, c.req.method);
      // A response to HEAD has no body. So repeat the request with GET to read the error.
      if (reply.status >= 400)
        reportSchemaError(c, c.req.method === 'HEAD' ? await forward(c, 'GET') : reply);
      return toResponse(reply);
    })
    .onError((error, c) => {
      const { status, code, message } = asRefusal(error);
      const isTokenFault = code === 'bad_jwt' || code === 'session_not_found';
      return c.json({ code: isTokenFault ? 'PGRST301' : code, details: null, hint: null, message }, status);
    });
}
