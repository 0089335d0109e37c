import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { withCorsHeaders } from './cors.ts';

export type Env = Record<string, string | undefined>;

/** The member who calls, and a client that has only this member's rights. */
export type Caller = { id: string; client: SupabaseClient };

/** A refusal with a code that the app knows. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

async function identifyCaller(request: Request, env: Env): Promise<Caller> {
  const named: Record<string, string> = JSON.parse(env.SUPABASE_PUBLISHABLE_KEYS ?? '{}');
  const authorization = request.headers.get('Authorization') ?? '';
  const client = createClient(
    env.SUPABASE_URL ?? '',
    Object.values(named)[0] ?? env.SUPABASE_ANON_KEY ?? '',
    {
      auth: { persistSession: false, autoRefreshToken: false },
      global: { headers: { Authorization: authorization } },
    },
  );
  const { data } = await client.auth.getUser(authorization.replace(/^bearer /i, ''));
  if (!data.user) throw new Refusal('UNAUTHENTICATED', 'Only members may do this.');
  return { id: data.user.id, client };
}

/** Answers an error with status 200 too, because the app's client returns the body as data only for such a status. */
export function answerMember(
  request: Request,
  env: Env,
  work: (caller: Caller, body: Record<string, unknown>) => Promise<unknown>,
): Promise<Response> {
  return withCorsHeaders(request, async () => {
    try {
      const caller = await identifyCaller(request, env);
      const body: unknown = await request.json().catch(() => null);
      const data = await work(caller, typeof body === 'object' && body ? { ...body } : {});
      return Response.json({ ok: true, data });
    } catch (cause) {
      if (!(cause instanceof Refusal)) console.error('A call failed.', cause);
      const { code, message } =
        cause instanceof Refusal ? cause : new Refusal('FEATURE_UNAVAILABLE', 'Something went wrong.');
      return Response.json({ ok: false, error: { code, message } });
    }
  });
}

const UUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

/**
 * Returns the id in lower case, as in the database. The id is part of a room's name, where upper case would mean
 * another room.
 */
export function readId(body: Record<string, unknown>, name: string): string {
  const value = body[name];
  if (typeof value !== 'string' || !UUID.test(value))
    throw new Refusal('VALIDATION_ERROR', `${name} is no id.`);
  return value.toLowerCase();
}
