import { setUpTestBackend } from '@dev/backend/testing/testBackend';

const backend = setUpTestBackend();

test('a rate limit counts each member apart, holds under a burst, and opens again with its window', async () => {
  const [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
  const post = (member: { id: string }) =>
    backend
      .sqlAs(member)(`select private.enforce_rate_limit('post', 3, '1 hour')`)
      .then(
        () => 'ok',
        (error: Error) => error.message,
      );

  const burst = await Promise.all(Array.from({ length: 5 }, () => post(ana)));

  expect(burst.sort()).toEqual(['ok', 'ok', 'ok', 'rate_limited', 'rate_limited']);
  expect(await post(ben)).toBe('ok');
  await backend.sql('update private.rate_limits set resets_at = now()');
  expect(await post(ana)).toBe('ok');
});

test('only the server can call a function with the service key', async () => {
  const member = await backend.createMember();
  await expect(backend.sqlAs(member)(`select private.invoke_function('any')`)).rejects.toThrow(
    'permission denied',
  );
});
