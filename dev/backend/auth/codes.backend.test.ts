import { randomUUID } from 'node:crypto';

import { setUpTestBackend } from '../testing/testBackend';

const APP = 'http://app.test';
const CALLBACK = `${APP}/auth/callback`;

const backend = setUpTestBackend({ appOrigins: [APP] });

const newEmail = () => `${randomUUID()}@example.com`;
const otherThan = (code: string) => (code === '000000' ? '000001' : '000000');
const openLastLink = async (email: string) =>
  new URL(await backend.followLink(await backend.lastMessage(email)));

async function requestLink(email: string, emailRedirectTo = CALLBACK) {
  const client = backend.guest({ flowType: 'pkce' });
  const { error } = await client.auth.signInWithOtp({ email, options: { emailRedirectTo } });
  expect(error).toBeNull();
  return client;
}

describe('an emailed link', () => {
  test('creates and confirms an account, and works only once', async () => {
    const email = newEmail();
    const client = await requestLink(email.toUpperCase());

    const code = (await openLastLink(email)).searchParams.get('code') ?? '';
    const { data } = await client.auth.exchangeCodeForSession(code);

    expect(data.user).toMatchObject({
      email,
      email_confirmed_at: expect.any(String),
      app_metadata: { provider: 'email' },
      identities: [{ provider: 'email' }],
    });
    expect((await openLastLink(email)).searchParams.get('error_code')).toBe('otp_expired');
    await client.auth.signInWithOtp({ email });
    expect((await client.auth.exchangeCodeForSession(code)).error?.code).toBe('flow_state_not_found');
  });

  test("doesn't work with another device's verifier", async () => {
    const email = newEmail();
    const owner = await requestLink(email);
    const thief = await requestLink(newEmail());
    const code = (await openLastLink(email)).searchParams.get('code') ?? '';

    expect((await thief.auth.exchangeCodeForSession(code)).error?.code).toBe('bad_code_verifier');
    expect((await owner.auth.exchangeCodeForSession(code)).error).toBeNull();
  });

  test.each([
    [CALLBACK, CALLBACK],
    ['oravine:///callback', 'oravine:///callback'],
    ['http://app.test.evil.example/', `${APP}/`],
    ['http://app.test@evil.example/', `${APP}/`],
    ['javascript:alert(1)', `${APP}/`],
  ])('whose redirect was changed to %s opens %s', async (requested, expected) => {
    const email = newEmail();
    await requestLink(email);
    const link = new URL((await backend.lastMessage(email)).link ?? '');
    link.searchParams.set('redirect_to', requested);

    expect((await backend.followLink({ link: link.href })).split('?')[0]).toBe(expected);
  });

  test('can be verified by its token hash, but only for its own purpose', async () => {
    const email = newEmail();
    const { auth } = await requestLink(email);
    const token_hash =
      new URL((await backend.lastMessage(email)).link ?? '').searchParams.get('token_hash') ?? '';

    expect((await auth.verifyOtp({ token_hash, type: 'email_change' })).error?.code).toBe('otp_expired');
    expect((await auth.verifyOtp({ token_hash, type: 'email' })).data.session?.user.email).toBe(email);
  });

  test('is refused for a malformed address, for an unknown one if the client forbids new accounts, and if it is requested again too soon', async () => {
    const email = newEmail();
    const { auth } = backend.guest();
    const send = async (to: string, shouldCreateUser = true) =>
      (await auth.signInWithOtp({ email: to, options: { shouldCreateUser } })).error;

    expect((await send(email, false))?.message).toBe('Signups not allowed for otp');
    expect((await send('nobody'))?.message).toContain('Unable to validate email');
    expect(await send(email)).toBeNull();
    expect(await send(email)).toMatchObject({
      status: 429,
      message: expect.stringMatching(/you can only request this after \d+ seconds/),
    });
    expect(await backend.inbox(email)).toHaveLength(1);
  });
});

describe('a code sent to a phone', () => {
  async function requestCode(phone: string) {
    const { auth } = backend.guest();
    await auth.signInWithOtp({ phone });
    const { code } = await backend.lastMessage(phone);
    return { code, verify: (token: string) => auth.verifyOtp({ phone, token, type: 'sms' }) };
  }

  test('works after a wrong guess, but not a second time', async () => {
    const { code, verify } = await requestCode('+15555550101');

    expect((await verify(otherThan(code))).error?.message).toBe('Token has expired or is invalid');
    const outcomes = await Promise.all([verify(code), verify(code)]);
    expect(outcomes.flatMap(({ data }) => data.session?.user.phone ?? [])).toEqual(['15555550101']);
  });

  test('is invalid after five wrong guesses', async () => {
    const { code, verify } = await requestCode('+15555550102');
    await Promise.all(Array.from({ length: 5 }, () => verify(otherThan(code))));
    expect((await verify(code)).error?.code).toBe('otp_expired');
  });

  test('expires', async () => {
    const { code, verify } = await requestCode('+15555550103');
    await backend.sql(`update auth.one_time_codes set expires_at = now() where purpose = 'sms'`);
    expect((await verify(code)).error?.code).toBe('otp_expired');
  });
});

test("emails are in the member's own language, or in all four if it is unknown", async () => {
  const read = async (email: string) => {
    const { subject, body = '', code } = await backend.lastMessage(email);
    expect(body).toContain(code);
    return [subject, ...Array.from(body.matchAll(/<p lang="(..)"/g), ([, language]) => language)];
  };
  const readFirst = async (data?: object) => {
    const email = newEmail();
    await backend.guest().auth.signInWithOtp({ email, options: { data } });
    return read(email);
  };
  expect(await readFirst({ language: 'fr' })).toEqual(['Oravine: connexion', 'fr']);
  const inAll = ['Oravine: sign in', 'en', 'es', 'fr', 'pt'];
  expect(await readFirst()).toEqual(inAll);
  expect(await readFirst({ language: 5 })).toEqual(inAll);

  const { id, email, client } = await backend.createMember();
  await client.from('profiles').upsert({ id, preferred_language: 'pt' }).throwOnError();
  await client.auth.resetPasswordForEmail(email);
  expect(await read(email)).toEqual(['Oravine: nova senha', 'pt']);
});

test('recovery leads to a new password and signs other devices out, without revealing who has an account', async () => {
  const { id, email, password, client: otherDevice } = await backend.createMember();
  const { auth } = backend.guest();
  expect((await auth.resetPasswordForEmail(newEmail())).error).toBeNull();

  await auth.resetPasswordForEmail(email, { redirectTo: CALLBACK });
  const link = new URLSearchParams((await openLastLink(email)).hash.slice(1));
  await auth.setSession({
    access_token: link.get('access_token') ?? '',
    refresh_token: link.get('refresh_token') ?? '',
  });

  expect(link.get('type')).toBe('recovery');
  expect((await auth.updateUser({ password: 'short' })).error?.code).toBe('weak_password');
  expect((await auth.updateUser({ password })).error?.code).toBe('same_password');
  await backend.sql(
    `update auth.sessions set created_at = created_at - interval '2 days' where user_id = $1`,
    [id],
  );
  const late = await otherDevice.auth.updateUser({ password: 'a new password' });
  expect(late.error?.code).toBe('reauthentication_needed');
  await backend.sql(`update auth.sessions set created_at = now() where user_id = $1`, [id]);
  expect((await auth.updateUser({ password: 'a new password' })).error).toBeNull();
  expect((await otherDevice.auth.getUser()).data.user).toBeNull();
  await expect(backend.signIn({ email, password })).rejects.toThrow('Invalid login credentials');
  await backend.signIn({ email, password: 'a new password' });
});

test('an email address changes only after the old and the new address have confirmed it, and never to an address that is taken', async () => {
  const [{ client, email }, neighbour] = await Promise.all([backend.createMember(), backend.createMember()]);
  const [dropped, wanted] = [newEmail(), newEmail()];
  const change = async (to: string) => (await client.auth.updateUser({ email: to })).error?.code;

  expect(await change(neighbour.email)).toBe('email_exists');
  expect(await change(dropped)).toBeUndefined();
  expect(await change(wanted)).toBe('over_email_send_rate_limit');
  await backend.sql("update auth.one_time_codes set sent_at = sent_at - interval '1 minute'");
  expect(await change(wanted)).toBeUndefined();

  expect((await openLastLink(dropped)).hash).toContain('otp_expired');
  expect((await openLastLink(wanted)).hash).toContain('message=Confirmation+link+accepted');
  expect((await client.auth.getUser()).data.user).toMatchObject({ email, new_email: wanted });
  await openLastLink(email);
  expect((await client.auth.getUser()).data.user).toMatchObject({ email: wanted, new_email: null });
});

test('a sign-in email is refused right after a reset email, later replaces it, and can’t be used for re-authentication', async () => {
  const { email } = await backend.createMember();
  const { auth } = backend.guest();
  await auth.resetPasswordForEmail(email);
  expect((await auth.signInWithOtp({ email })).error?.status).toBe(429);
  const earlier = await backend.lastMessage(email);
  await backend.sql("update auth.one_time_codes set sent_at = sent_at - interval '1 minute'");
  await auth.signInWithOtp({ email });
  const { code } = await backend.lastMessage(email);

  expect(await backend.followLink(earlier)).toContain('otp_expired');
  const verify = async (type: string) => (await auth.verifyOtp({ email, token: code, type })).error?.code;
  expect(await verify('reauthentication')).toBe('otp_expired');
  expect(await verify('email')).toBeUndefined();
});
