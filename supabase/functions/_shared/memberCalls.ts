import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { answerPages } from './cors.ts';

export type Env = Record<string, string | undefined>;

/** Who calls, with a client that their own row rules hold for. */
export type Caller = { id: string; client: SupabaseClient };

/** A call turned down for a reason that the app knows by its code. */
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
  const client = createClient(env.SUPABASE_URL ?? '', named.default ?? env.SUPABASE_ANON_KEY ?? '', {
    auth: { persistSession: false, autoRefreshToken: false },
    global: { headers: { Authorization: authorization } },
  });
  const { data } = await client.auth.getUser(authorization.replace(/^bearer /i, ''));
  if (!data.user) throw new Refusal('UNAUTHENTICATED', 'Only members may do this.');
  return { id: data.user.id, client };
}

/** Refuses with status 200 too, because the app's client keeps the body of any other answer to itself. */
export function answerMember(
  request: Request,
  env: Env,
  work: (caller: Caller, body: Record<string, unknown>) => Promise<unknown>,
): Promise<Response> {
  return answerPages(request, async () => {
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

/** In small letters, as the database writes it. A room is named by the id, and capitals would name another room. */
export function readId(body: Record<string, unknown>, name: string): string {
  const value = body[name];
  if (typeof value !== 'string' || !UUID.test(value))
    throw new Refusal('VALIDATION_ERROR', `${name} is no id.`);
  return value.toLowerCase();
}
