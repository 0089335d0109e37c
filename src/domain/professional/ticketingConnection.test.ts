import { assertNoShotgunTokenLeak } from './ticketingConnection';

test.each([{ apiToken: 1 }, { code: 'bad API_TOKEN' }, { token: 'x' }, { note: 'Bearer a1' }])(
  'a response that may contain a token is rejected: %j',
  (answer) => expect(() => assertNoShotgunTokenLeak(answer)).toThrow('shotgun_token_leak_detected'),
);

test('a response with only the connection’s status is accepted', () => {
  expect(() => assertNoShotgunTokenLeak({ last_error_code: 'partner_refused', tokens: 2 })).not.toThrow();
  expect(() => assertNoShotgunTokenLeak(undefined)).not.toThrow();
});
