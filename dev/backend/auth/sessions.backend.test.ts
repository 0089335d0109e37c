import { setUpTestBackend } from '../testing/testBackend';

const backend = setUpTestBackend();

const refresh = (refresh_token = '') => backend.guest().auth.refreshSession({ refresh_token });

test('a password is stored as a hash, and only a confirmed member can sign in with it', async () => {
  const { id, email, password } = await backend.createMember();
  const storedPassword = 'select encrypted_password as hash from auth.users where id = $1';

  expect(await backend.sql(storedPassword, [id])).toEqual([{ hash: expect.stringMatching(/^\$2a\$/) }]);
  await expect(backend.signIn({ email, password: 'wrong' })).rejects.toThrow('Invalid login credentials');
  await expect(backend.signIn({ email: 'nobody@example.com', password })).rejects.toThrow(
    'Invalid login credentials',
  );
  await backend.sql('update auth.users set email_confirmed_at = null where id = $1', [id]);
  await expect(backend.signIn({ email, password })).rejects.toThrow('Email not confirmed');
});

test('a refresh token is replaced at each use, and ends its session if it is used again after its replacement', async () => {
  const first = (await backend.createMember()).session.refresh_token;

  const second = (await refresh(first)).data.session?.refresh_token;
  expect(second).toEqual(expect.not.stringMatching(first));
  expect((await refresh(first)).data.session?.refresh_token).toBe(second);

  const waitOneMinute = () =>
    backend.sql(`update auth.refresh_tokens set used_at = used_at - interval '1 minute'`);
  await waitOneMinute();
  expect((await refresh(first)).data.session?.refresh_token).toBe(second);
  await refresh(second);
  await waitOneMinute();
  expect((await refresh(first)).error?.code).toBe('refresh_token_already_used');
  expect((await refresh(second)).error?.code).toBe('refresh_token_not_found');
});

test('a local sign-out ends one session, and a global sign-out ends all sessions', async () => {
  const phone = await backend.createMember();
  const [tablet, laptop] = await Promise.all([backend.signIn(phone), backend.signIn(phone)]);

  await phone.client.auth.signOut({ scope: 'local' });
  expect((await refresh(phone.session.refresh_token)).error).not.toBeNull();
  expect((await laptop.client.auth.getUser()).error).toBeNull();

  await tablet.client.auth.signOut();
  expect((await laptop.client.auth.getUser()).error).not.toBeNull();
});

test('only the secret key can manage accounts', async () => {
  const { id, email, client } = await backend.createMember();
  const { admin } = backend.service().auth;

  expect((await backend.guest().auth.admin.deleteUser(id)).error?.code).toBe('not_admin');
  expect((await admin.createUser({ email })).error?.code).toBe('email_exists');
  await client.auth.updateUser({ data: { role: 'admin' } });
  expect((await admin.getUserById(id)).data.user?.app_metadata).toEqual({
    provider: 'email',
    providers: ['email'],
  });

  expect((await admin.deleteUser(id)).error).toBeNull();
  expect((await client.auth.getUser()).data.user).toBeNull();
});
