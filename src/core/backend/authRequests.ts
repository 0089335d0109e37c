import { httpFetch } from '@/platform/network/http';

import { createEmitter } from '../async/emitter';
import { subscribeToRegainedNetwork } from '../realtime/regainedNetwork';
import { createSupabaseAuthStorage, resolveSupabaseAuthStorageKeyCandidates } from '../storage/authStorage';
import { SECOND_MS } from '../time/durations';
import { parseJson, readNumber, readRecord } from '../values/read';

const AUTH_PATH = '/auth/v1/';
const RENEWAL = 'grant_type=refresh_token';

/** The statuses that Auth sends when a session is over. A proxy may send them too, but without Auth's reason fields. */
const SESSION_REFUSALS = [400, 401, 403];
const REASON_FIELDS = ['error_code', 'code', 'error', 'msg'];

/**
 * Passed to the client if the renewal failed while the token is still valid. The client then keeps using the token. If
 * the token has expired, don't pass this status, because the client would end the session.
 */
const REFUSED_FOR_NOW = 429;
/** Passed to the client if the renewal failed and the token has expired. The client then keeps the session. */
const UNAVAILABLE = 503;

/** The client itself retries a failed renewal for this long. After that, it only reports the failure. */
const CLIENT_RETRIES_MS = 30 * SECOND_MS;
const VALIDITY_MARGIN_MS = 10 * SECOND_MS;

type RenewalOutcome = 'failed' | 'recovered' | 'refused';

const renewals = createEmitter<RenewalOutcome>();
let hasFailed = false;

/**
 * Reports when the session couldn't be renewed, when it was renewed after such failures, and when Auth refused to renew it
 * because it is over.
 */
export const subscribeToRenewals = renewals.subscribe;

/**
 * Waits a few seconds before the next try, or less if the device comes online again in the meantime. The time is
 * random, so that many members don't send their requests at the same moment.
 */
export function pauseRenewals(): Promise<void> {
  return new Promise((resolve) => {
    const finish = () => {
      clearTimeout(timer);
      stopListening();
      resolve();
    };
    const timer = setTimeout(finish, (2 + 4 * Math.random()) * SECOND_MS);
    const stopListening = subscribeToRegainedNetwork(finish);
  });
}

function reportRenewal(isFailure: boolean): void {
  const wasFailing = hasFailed;
  hasFailed = isFailure;
  if (isFailure) renewals.emit('failed');
  else if (wasFailing) renewals.emit('recovered');
}

function isSessionOver(status: number, text: string): boolean {
  const answer = readRecord(parseJson(text));
  return SESSION_REFUSALS.includes(status) && REASON_FIELDS.some((field) => field in answer);
}

async function isTokenStillValid(): Promise<boolean> {
  const [key = ''] = resolveSupabaseAuthStorageKeyCandidates();
  const stored = await createSupabaseAuthStorage()
    .getItem(key)
    .catch(() => null);
  const expiresAt = readNumber(readRecord(parseJson(stored)).expires_at) ?? 0;
  return expiresAt * SECOND_MS > Date.now() + VALIDITY_MARGIN_MS;
}

/**
 * Removes the server's expiry time. The client then counts `expires_in` from the device's clock, which works even if
 * that clock is wrong.
 */
async function withoutServerTime(response: Response): Promise<Response> {
  const text = await response.text();
  const body = text.includes('"expires_at"')
    ? JSON.stringify({ ...readRecord(parseJson(text)), expires_at: undefined })
    : text;
  return new Response(body || null, { status: response.status, headers: response.headers });
}

/**
 * Renews the session. The client would end an expired session even after a temporary failure such as 402, 429 or 544.
 * So this passes on only a clear refusal. If the token has expired, this retries after any other failure, every few
 * seconds for half a minute.
 */
async function renewSession(address: string, init?: RequestInit): Promise<Response> {
  const startedAt = Date.now();
  for (;;) {
    const answer = await httpFetch(address, init).catch(
      (error: unknown) => new Response(String(error), { status: UNAVAILABLE }),
    );
    if (answer.ok) {
      reportRenewal(false);
      return withoutServerTime(answer);
    }

    const text = await answer.text().catch(() => '');
    if (isSessionOver(answer.status, text)) {
      hasFailed = false;
      renewals.emit('refused');
      return new Response(text, { status: answer.status, headers: answer.headers });
    }

    const isValid = await isTokenStillValid();
    if (isValid || Date.now() - startedAt >= CLIENT_RETRIES_MS) {
      reportRenewal(true);
      return new Response(text, { status: isValid ? REFUSED_FOR_NOW : UNAVAILABLE });
    }
    hasFailed = true;
    await pauseRenewals();
  }
}

export const isAuthRequest = (input: RequestInfo | URL): input is string =>
  typeof input === 'string' && input.includes(AUTH_PATH);

export async function fetchFromAuth(address: string, init?: RequestInit): Promise<Response> {
  if (address.includes(RENEWAL)) return renewSession(address, init);
  const response = await httpFetch(address, init);
  return response.ok ? withoutServerTime(response) : response;
}
