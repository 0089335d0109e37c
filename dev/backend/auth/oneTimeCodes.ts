import { randomInt } from 'node:crypto';

import { keyedDigest, randomToken } from '../gateway/keys';
import { Refusal } from '../gateway/refusal';
import { renderEmail } from '../inbox/emailTemplates';
import type { AuthContext } from './authContext';
import type { Contact } from './credentials';
import { allowedRedirect, withQuery } from './redirects';
import { getUser } from './users';

const MAX_ATTEMPTS = 5;

const PURPOSES = {
  magiclink: { template: 'magic_link', minutes: 60, hasCode: true },
  recovery: { template: 'recovery', minutes: 60, hasCode: true },
  email_change: { template: 'email_change', minutes: 60, hasCode: false },
  sms: { template: undefined, minutes: 10, hasCode: true },
} as const;

type SentPurpose = keyof typeof PURPOSES;

/** No code is ever sent for re-authentication, so every code for that purpose is refused. */
export type Purpose = SentPurpose | 'reauthentication';

/** Sign-in emails and reset emails replace each other, and share one waiting time. */
const storedAs = (purpose: Purpose) => (purpose === 'recovery' ? 'magiclink' : purpose);

export type RedeemedCode = { user_id: string; code_challenge: string | null };

type CodeRequest = {
  userId: string;
  purpose: SentPurpose;
  to: Contact;
  /** For a change of the email address. */
  newEmail?: string;
  redirectTo?: string;
  codeChallenge?: string;
};

async function refuseEarlyResend({ sql, settings }: AuthContext, { userId, purpose, to }: CodeRequest) {
  const [last] = await sql<{ wait: number }>(
    `select greatest(1, ceil($3 - extract(epoch from now() - sent_at)))::int as wait
     from auth.one_time_codes where user_id = $1 and purpose = $2 and sent_to = $4`,
    [userId, storedAs(purpose), settings.resendSeconds, to.address],
  );
  throw new Refusal(
    429,
    to.channel === 'email' ? 'over_email_send_rate_limit' : 'over_sms_send_rate_limit',
    `For security purposes, you can only request this after ${last?.wait ?? 1} seconds.`,
  );
}

export async function sendCode(auth: AuthContext, request: CodeRequest): Promise<void> {
  const { userId, purpose, to } = request;
  const { template, minutes, hasCode } = PURPOSES[purpose];
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  const token = randomToken();

  const stored = await auth.sql(
    `insert into auth.one_time_codes as last
       (user_id, purpose, sent_to, code_digest, link_digest, code_challenge, expires_at)
     values ($1, $2, $3, $4, $5, $6, now() + make_interval(mins => $7))
     on conflict (user_id, purpose, sent_to) do update
       set (code_digest, link_digest, code_challenge, expires_at, sent_at, attempts) =
         ($4, $5, $6, excluded.expires_at, now(), 0)
       where last.sent_at <= now() - make_interval(secs => $8)
     returning user_id`,
    [
      userId,
      storedAs(purpose),
      to.address,
      keyedDigest(auth.keys, 'code', code),
      keyedDigest(auth.keys, 'link', token),
      request.codeChallenge,
      minutes,
      auth.settings.resendSeconds,
    ],
  );
  if (stored.length === 0) await refuseEarlyResend(auth, request);

  if (!template) {
    auth.inbox.deliver({ to: `+${to.address}`, subject: 'Your Oravine code', code });
    return;
  }
  const user = await getUser(auth.sql, userId);
  const link = withQuery(allowedRedirect(auth, request.redirectTo), {
    token_hash: token,
    type: purpose === 'magiclink' ? 'email' : purpose,
  });
  const email = renderEmail(template, {
    SiteURL: link.href.slice(0, link.href.indexOf('/', `${link.protocol}//`.length)),
    Token: code,
    TokenHash: token,
    NewEmail: request.newEmail,
    Data: user.user_metadata,
  });
  auth.inbox.deliver({ to: to.address, ...email, code: hasCode ? code : '', link: link.href });
}

export async function redeemLink(auth: AuthContext, purpose: Purpose, token: string): Promise<RedeemedCode> {
  const [redeemed] = await auth.sql<RedeemedCode>(
    'delete from auth.one_time_codes where purpose = $1 and link_digest = $2 and expires_at > now() returning *',
    [storedAs(purpose), keyedDigest(auth.keys, 'link', token)],
  );
  if (!redeemed) throw new Refusal(403, 'otp_expired', 'Email link is invalid or has expired');
  return redeemed;
}

export async function redeemCode(auth: AuthContext, purpose: Purpose, to: Contact, code: string) {
  // Count the attempt before comparing the code, so that simultaneous guesses can't exceed the limit.
  const open = await auth.sql<{ user_id: string }>(
    `update auth.one_time_codes set attempts = attempts + 1
     where purpose = $1 and sent_to = $2 and expires_at > now() and attempts < $3 returning user_id`,
    [storedAs(purpose), to.address, MAX_ATTEMPTS],
  );
  const [redeemed] = await auth.sql<RedeemedCode>(
    'delete from auth.one_time_codes where purpose = $1 and user_id = any($2) and code_digest = $3 returning *',
    [storedAs(purpose), open.map((row) => row.user_id), keyedDigest(auth.keys, 'code', code)],
  );
  if (!redeemed) throw new Refusal(403, 'otp_expired', 'Token has expired or is invalid');
  return redeemed;
}
