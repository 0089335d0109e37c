import { randomInt, randomUUID } from 'node:crypto';

import { setUpIdentityProvider } from '@dev/backend/testing/identityProvider';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';

const provider = setUpIdentityProvider();
const backend = setUpTestBackend(() => ({ identityProviders: { google: provider.settings() } }));

test('a guest can check only a limited number of addresses for accounts', async () => {
  const nobody = { p_email: 'nobody@example.com' };
  const ask = () => backend.guest().rpc('does_email_have_account', nobody);
  expect((await ask()).error?.message).toBe('email_check_not_reserved');

  const reserve = () => backend.guest().rpc('reserve_email_check', nobody);
  expect((await reserve()).error).toBeNull();
  expect((await ask()).data).toBe(false);
  await backend.sql(`update private.rate_limits set hits = 300 where action = 'email_check'`);
  expect((await reserve()).error?.message).toBe('rate_limited');
});

describe('an account that a stranger requested with somebody else’s address', () => {
  const password = 'a password of the stranger';
  const newEmail = () => `${randomUUID()}@example.com`;
  const newPhone = () => `+1555${randomInt(1_000_000, 9_999_999)}`;
  const signInWithGoogle = (claims: object) =>
    backend.guest().auth.signInWithIdToken({ provider: 'google', token: provider.issueToken(claims) });

  async function askForCode(contact: { email: string } | { phone: string }) {
    await backend.sql(`update auth.one_time_codes set sent_at = sent_at - interval '1 minute'`);
    const { auth } = backend.guest();
    expect((await auth.signInWithOtp(contact)).error).toBeNull();
    return auth;
  }

  async function joinByMail(email: string) {
    const auth = await askForCode({ email });
    const { code: token } = await backend.lastMessage(email);
    return auth.verifyOtp({ email, token, type: 'email' });
  }

  test.each([
    ['mail', { email: newEmail() }, ({ email = '' }) => joinByMail(email)],
    [
      'a text message',
      { phone: newPhone() },
      async ({ phone = '' }) => {
        const auth = await askForCode({ phone });
        const { code: token } = await backend.lastMessage(phone);
        return auth.verifyOtp({ phone, token, type: 'sms' });
      },
    ],
    [
      'a mail for a new password',
      { email: newEmail() },
      async ({ email = '' }) => {
        await backend.sql(`update auth.one_time_codes set sent_at = sent_at - interval '1 minute'`);
        const { auth } = backend.guest();
        await auth.resetPasswordForEmail(email);
        const { code: token } = await backend.lastMessage(email);
        return auth.verifyOtp({ email, token, type: 'recovery' });
      },
    ],
    [
      'Google',
      { email: newEmail() },
      ({ email = '' }) => signInWithGoogle({ email, email_verified: true, name: 'Zoe' }),
    ],
  ])('loses its password and name if the owner of the address joins by %s', async (way, contact, join) => {
    const stranger = backend.guest().auth;
    const data = { display_name: 'Silly Billy', username: 'silly', interests: ['Music'] };
    const asked = await stranger.signUp({ ...contact, password, options: { data } });
    expect(asked).toMatchObject({ error: null, data: { session: null } });
    expect((await stranger.signInWithPassword({ ...contact, password })).error?.code).toMatch(
      '_not_confirmed',
    );

    const { user } = (await join(contact)).data;
    expect(user?.id).toBe(asked.data.user?.id);
    // Google's data replaces all earlier data.
    expect(user?.user_metadata.interests).toEqual(way === 'Google' ? undefined : ['Music']);
    expect(JSON.stringify(user)).not.toMatch(/silly/i);

    expect((await stranger.signInWithPassword({ ...contact, password })).error?.code).toBe(
      'invalid_credentials',
    );
  });

  test("loses an identity if its provider hasn't verified the address, and otherwise keeps it", async () => {
    const email = newEmail();
    const unchecked = { sub: randomUUID(), email, email_verified: false };
    const checked = { sub: randomUUID(), email, email_verified: true };
    expect((await signInWithGoogle(unchecked)).error?.code).toBe('provider_email_needs_verification');
    const { user } = (await joinByMail(email)).data;
    expect((await signInWithGoogle(checked)).data.user?.id).toBe(user?.id);

    expect((await signInWithGoogle(unchecked)).data.user).toBeNull();
    const identities = (await signInWithGoogle(checked)).data.user?.identities;
    expect(identities).toMatchObject([{ provider_id: checked.sub }]);
  });

  test('can’t contain so much data that the owner’s device could not store the session', async () => {
    const data = { bio: 'x'.repeat(10_000) };
    const asked = await backend.guest().auth.signUp({ email: newEmail(), password, options: { data } });
    expect(asked.error).not.toBeNull();
  });

  test('does not replace a member’s existing account, and looks new to the stranger', async () => {
    const member = await backend.createMember();
    const { data, error } = await backend.guest().auth.signUp({ email: member.email, password });
    expect({ error, identities: data.user?.identities }).toEqual({ error: null, identities: [] });
    expect(data.user?.id).not.toBe(member.id);
    await joinByMail(member.email);
    await backend.signIn(member);
  });
});

test('an account that staff create and confirm keeps its password', async () => {
  const account = { email: `${randomUUID()}@example.com`, password: randomUUID() };
  await backend.service().auth.admin.createUser(account);
  await backend.sql('update auth.users set email_confirmed_at = now() where email = $1', [account.email]);
  await backend.signIn(account);
});

test("a member can't change the phone number of their account, but staff can", async () => {
  const { id } = await backend.createMember();
  // This is how hosted Auth stores a new number that a member has confirmed.
  await backend.sql(`update auth.users set phone_change = '15555550199' where id = $1`, [id]);
  const changed = backend.sql(
    'update auth.users set phone = phone_change, phone_change = null where id = $1',
    [id],
  );
  await expect(changed).rejects.toThrow('phone_change_not_offered');
  await backend.sql(`update auth.users set phone = '15555550198' where id = $1`, [id]);
});

test("the closed beta admits only invited addresses, regardless of the app's own checks", async () => {
  const [invited, other] = await Promise.all([backend.createMember(), backend.createMember()]);
  await backend.sql('insert into private.beta_testers (email) values ($1)', [invited.email]);
  await backend.sql('update private.beta_program set invite_only = true');

  const { auth } = backend.guest();
  expect((await auth.signInWithOtp({ email: 'stranger@example.com' })).error).not.toBeNull();
  expect((await auth.signInWithPassword(other)).error).not.toBeNull();
  expect((await auth.signInWithPassword(invited)).error).toBeNull();
});
