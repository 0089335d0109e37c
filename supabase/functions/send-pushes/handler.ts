import type { SupabaseClient } from '@supabase/supabase-js';

import { isFromJob, openServiceClient } from '../_shared/serviceKey.ts';
import { PUSH_TEXTS } from './texts.generated.ts';

type Env = Record<string, string | undefined>;

type DuePush = {
  notification_id: string;
  token: string;
  language: string;
  title: string | null;
  body: string | null;
  told: string | null;
  params: Record<string, string | number | null> | null;
  deep_link: string | null;
  lifetime: number;
};

/** The push service's answer for one push, or later for the push's ticket. */
type Receipt = { status: 'ok' | 'error'; id?: string; message?: string; details?: { error?: string } };

const PUSH_SERVICE = 'https://exp.host/--/api/v2/push';
const PUSHES_PER_REQUEST = 100;
/** The push service accepts 600 pushes a second from a project, and the job runs every five seconds. */
const PUSHES_PER_RUN = 2500;
/** The database calls other server functions only after this one has answered. */
const ANSWER_WITHIN_MS = 10_000;
const UNNAMED = /\bOravine (?:User|Member)\b/gi;

const isGone = (receipt: Receipt | undefined) => receipt?.details?.error === 'DeviceNotRegistered';

/** Logs errors that may concern all members, such as a missing or revoked key of Firebase or Apple. */
function logErrors(receipts: (Receipt | undefined)[]): void {
  const messages = new Map<string | undefined, string | undefined>();
  for (const receipt of receipts) {
    if (receipt?.status === 'error' && !isGone(receipt))
      messages.set(receipt.details?.error, receipt.message);
  }
  if (messages.size > 0) console.error('The push service reported errors.', Object.fromEntries(messages));
}

/** Returns undefined if `PUSH_TEXTS` has no text for this push. The notification's own text is sent then. */
function translate({ language, told, params }: DuePush, part: 'title' | 'body'): string | undefined {
  const texts = PUSH_TEXTS[language] ?? PUSH_TEXTS.en ?? {};
  const key = `${told}.${part}`;
  const form = new Intl.PluralRules(language).select(Number(params?.count ?? 1));
  const text = texts[key] ?? texts[`${key}_${form}`] ?? texts[`${key}_other`];
  const badge = texts[`badgeName.${params?.badge_id}`];
  const values: DuePush['params'] = badge ? { ...params, badge } : params;
  return text
    ?.replace(/\{\{(\w+)\}\}/g, (_, name: string) => String(values?.[name] ?? ''))
    .replace(UNNAMED, texts.someone ?? '');
}

function toMessage(push: DuePush) {
  return {
    to: push.token,
    title: translate(push, 'title') ?? push.title,
    body: translate(push, 'body') ?? push.body ?? '',
    sound: 'default',
    channelId: 'default',
    // With the default priority, a sleeping Android phone shows the push only when it wakes up.
    priority: 'high',
    ttl: push.lifetime,
    data: { deep_link: push.deep_link },
  };
}

/**
 * The push service refuses a whole request if one of its tokens belongs to another app. Anyone can register such a
 * token.
 */
class RefusedRequest extends Error {}

async function ask<Answer>(env: Env, path: string, body: unknown): Promise<Answer> {
  const headers: Record<string, string> = { 'Content-Type': 'application/json' };
  if (env.PUSH_ACCESS_TOKEN) headers.Authorization = `Bearer ${env.PUSH_ACCESS_TOKEN}`;
  const response = await fetch(`${env.PUSH_SERVICE_URL ?? PUSH_SERVICE}/${path}`, {
    method: 'POST',
    headers,
    body: JSON.stringify(body),
    signal: AbortSignal.timeout(ANSWER_WITHIN_MS),
  });
  if (response.status === 400) throw new RefusedRequest(await response.text());
  if (!response.ok) throw new Error(`The push service answered ${response.status}: ${await response.text()}`);
  const { data }: { data: Answer } = await response.json();
  return data;
}

type Answered = { token: string; receipt: Receipt | undefined };

async function readReceipts(client: SupabaseClient, answered: Answered[]): Promise<void> {
  logErrors(answered.map(({ receipt }) => receipt));
  const dead = answered.filter(({ receipt }) => isGone(receipt)).map(({ token }) => token);
  if (dead.length > 0) await client.rpc('drop_push_tokens', { p_tokens: dead }).throwOnError();
}

async function postpone(client: SupabaseClient, pushes: DuePush[]): Promise<number> {
  const ids = pushes.map(({ notification_id }) => notification_id);
  await client.rpc('return_pushes', { p_notification_ids: ids }).throwOnError();
  return pushes.length;
}

/** Returns how many pushes should be sent again later, because the push service didn't accept them. */
async function send(client: SupabaseClient, env: Env, pushes: DuePush[]): Promise<number> {
  let receipts: Receipt[];
  try {
    receipts = await ask<Receipt[]>(env, 'send', pushes.map(toMessage));
  } catch (cause) {
    if (cause instanceof RefusedRequest && pushes.length > 1) {
      const half = Math.ceil(pushes.length / 2);
      return (await send(client, env, pushes.slice(0, half))) + (await send(client, env, pushes.slice(half)));
    }
    console.error('Could not send pushes.', cause);
    return cause instanceof RefusedRequest ? 0 : postpone(client, pushes);
  }

  const answered = pushes.map(({ token }, index) => ({ token, receipt: receipts[index] }));
  const tickets = answered.flatMap(({ token, receipt }) => (receipt?.id ? { id: receipt.id, token } : []));
  await client.rpc('keep_push_tickets', { p_tickets: tickets }).throwOnError();
  await readReceipts(client, answered);
  return 0;
}

export async function handler(request: Request, env: Env): Promise<Response> {
  if (!isFromJob(request, env)) return Response.json({ error: 'forbidden' }, { status: 403 });

  const client = openServiceClient(env);
  let claimed = 0;
  let postponed = 0;
  const stopAt = Date.now() + ANSWER_WITHIN_MS;
  // Claim the pushes in small batches, so that more urgent pushes that arrive in the meantime are sent first.
  while (claimed < PUSHES_PER_RUN && postponed === 0 && Date.now() < stopAt) {
    const { data: due }: { data: DuePush[] } = await client.rpc('claim_pushes').throwOnError();
    if (due.length === 0) break;
    claimed += due.length;
    for (let start = 0; start < due.length; start += PUSHES_PER_REQUEST) {
      const pushes = due.slice(start, start + PUSHES_PER_REQUEST);
      // If the service has just failed, don't wait for it again.
      postponed += await (postponed > 0 ? postpone(client, pushes) : send(client, env, pushes));
    }
  }
  if (postponed > 0) return Response.json({ sent: claimed - postponed, postponed });

  const { data: tickets }: { data: { id: string; token: string }[] } = await client
    .rpc('take_push_tickets')
    .throwOnError();
  if (tickets.length > 0) {
    const receipts = await ask<Record<string, Receipt>>(env, 'getReceipts', {
      ids: tickets.map(({ id }) => id),
    });
    await readReceipts(
      client,
      tickets.map(({ id, token }) => ({ token, receipt: receipts[id] })),
    );
  }
  return Response.json({ sent: claimed, postponed });
}
