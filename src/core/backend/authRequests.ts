import { httpFetch } from '@/platform/network/http';

import { createEmitter } from '../async/emitter';
import { subscribeToRegainedNetwork } from '../realtime/regainedNetwork';
import { createSupabaseAuthStorage, resolveSupabaseAuthStorageKeyCandidates } from '../storage/authStorage';
import { SECOND_MS } from '../time/durations';
import { parseJson, readNumber, readRecord } from '../values/read';

const AUTH_PATH = '/auth/v1/';
const RENEWAL = 'grant_type=refresh_token';

/** The statuses with which Auth says that a session is over. A proxy may answer them too, but in other words. */
const SESSION_REFUSALS = [400, 401, 403];
const REASON_FIELDS = ['error_code', 'code', 'error', 'msg'];

/** The client ends an expired session at this status, and else uses its token for as long as it is valid. */
const REFUSED_FOR_NOW = 429;
/** The client keeps the session at this status. */
const UNAVAILABLE = 503;

/** After failures for this long, the client reports the last one instead of trying again by itself. */
const CLIENT_RETRIES_MS = 30 * SECOND_MS;
const VALIDITY_MARGIN_MS = 10 * SECOND_MS;

type RenewalOutcome = 'failed' | 'recovered';

const renewals = createEmitter<RenewalOutcome>();
let hasFailed = false;

/** Tells when the session could not be renewed for now, and when it was renewed after such failures. */
export const subscribeToRenewals = renewals.subscribe;

/**
 * Waits before the next try, but ends as soon as the device is online again. The time is random, so that a room full of
 * members doesn't ask at the same moments.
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

/** Leaves out the server's time of expiry. The client then counts `expires_in` from the device's clock, right or wrong. */
async function withoutServerTime(response: Response): Promise<Response> {
  const text = await response.text();
  const body = text.includes('"expires_at"')
    ? JSON.stringify({ ...readRecord(parseJson(text)), expires_at: undefined })
    : text;
  return new Response(body || null, { status: response.status, headers: response.headers });
}

/**
 * The client ends an expired session at any failure that it doesn't know as passing, such as 402, 429 or 544. So it hears
 * only of a clear refusal. At any other failure, this asks again every few seconds for half a minute.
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

/** Sends a request to Auth, and words the answer so that the client draws the right conclusions. */
export async function fetchFromAuth(address: string, init?: RequestInit): Promise<Response> {
  if (address.includes(RENEWAL)) return renewSession(address, init);
  const response = await httpFetch(address, init);
  return response.ok ? withoutServerTime(response) : response;
}
