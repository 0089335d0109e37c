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
};

/** The push service's answer for one push, or later for the push's ticket. */
type Receipt = { status: 'ok' | 'error'; id?: string; details?: { error?: string } };

const PUSH_SERVICE = 'https://exp.host/--/api/v2/push';
const PUSHES_PER_REQUEST = 100;
/** The push service accepts 600 pushes a second from a project, and the job runs every five seconds. */
const PUSHES_PER_RUN = 2500;
const UNNAMED = /\bOravine (?:User|Member)\b/gi;

const isGone = (receipt: Receipt | undefined) => receipt?.details?.error === 'DeviceNotRegistered';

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
  });
  if (response.status === 400) throw new RefusedRequest(await response.text());
  if (!response.ok) throw new Error(`The push service answered ${response.status}.`);
  const { data }: { data: Answer } = await response.json();
  return data;
}

async function dropDeadTokens(client: SupabaseClient, tokens: string[]): Promise<void> {
  if (tokens.length > 0) await client.rpc('drop_push_tokens', { p_tokens: tokens }).throwOnError();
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
    if (cause instanceof RefusedRequest) return 0;
    const ids = pushes.map(({ notification_id }) => notification_id);
    await client.rpc('return_pushes', { p_notification_ids: ids }).throwOnError();
    return pushes.length;
  }

  const answered = pushes.map(({ token }, index) => ({ token, receipt: receipts[index] }));
  const tickets = answered.flatMap(({ token, receipt }) => (receipt?.id ? { id: receipt.id, token } : []));
  await client.rpc('keep_push_tickets', { p_tickets: tickets }).throwOnError();
  await dropDeadTokens(
    client,
    answered.filter(({ receipt }) => isGone(receipt)).map(({ token }) => token),
  );
  return 0;
}

export async function handler(request: Request, env: Env): Promise<Response> {
  if (!isFromJob(request, env)) return Response.json({ error: 'forbidden' }, { status: 403 });

  const client = openServiceClient(env);
  let claimed = 0;
  let postponed = 0;
  // Claim the pushes in small batches, so that more urgent pushes that arrive in the meantime are sent first.
  while (claimed < PUSHES_PER_RUN && postponed === 0) {
    const { data: due }: { data: DuePush[] } = await client.rpc('claim_pushes').throwOnError();
    if (due.length === 0) break;
    claimed += due.length;
    for (let start = 0; start < due.length; start += PUSHES_PER_REQUEST) {
      postponed += await send(client, env, due.slice(start, start + PUSHES_PER_REQUEST));
    }
  }

  const { data: tickets }: { data: { id: string; token: string }[] } = await client
    .rpc('take_push_tickets')
    .throwOnError();
  if (tickets.length > 0) {
    const receipts = await ask<Record<string, Receipt>>(env, 'getReceipts', {
      ids: tickets.map(({ id }) => id),
    });
    await dropDeadTokens(
      client,
      tickets.filter(({ id }) => isGone(receipts[id])).map(({ token }) => token),
    );
  }
  return Response.json({ sent: claimed - postponed, postponed });
}
