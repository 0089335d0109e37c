import { setUpTestBackend } from '@dev/backend/testing/testBackend';

const backend = setUpTestBackend();

test('a guest cannot go on asking which addresses have accounts', async () => {
  const nobody = { p_email: 'nobody@example.com' };
  const ask = () => backend.guest().rpc('does_email_have_account', nobody);
  expect((await ask()).error?.message).toBe('email_check_not_reserved');

  const reserve = () => backend.guest().rpc('reserve_email_check', nobody);
  const reservations = await Promise.all(Array.from({ length: 31 }, reserve));
  expect(reservations.flatMap(({ error }) => error?.message ?? [])).toEqual(['rate_limited']);
  expect((await ask()).data).toBe(false);
});

test('the closed beta admits only invited addresses, whatever the app checks', async () => {
  const [invited, other] = await Promise.all([backend.createMember(), backend.createMember()]);
  await backend.sql('insert into private.beta_testers (email) values ($1)', [invited.email]);
  await backend.sql('update private.beta_program set invite_only = true');

  const { auth } = backend.guest();
  expect((await auth.signInWithOtp({ email: 'stranger@example.com' })).error).not.toBeNull();
  expect((await auth.signInWithPassword(other)).error).not.toBeNull();
  expect((await auth.signInWithPassword(invited)).error).toBeNull();
});
