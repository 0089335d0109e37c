import { assertNoShotgunTokenLeak } from './ticketingConnection';

test.each([{ apiToken: 1 }, { code: 'bad API_TOKEN' }, { token: 'x' }, { note: 'Bearer a1' }])(
  'an answer with a sign of a token is refused: %j',
  (answer) => expect(() => assertNoShotgunTokenLeak(answer)).toThrow('shotgun_token_leak_detected'),
);

test('an answer that only tells how the connection stands passes', () => {
  expect(() => assertNoShotgunTokenLeak({ last_error_code: 'partner_refused', tokens: 2 })).not.toThrow();
  expect(() => assertNoShotgunTokenLeak(undefined)).not.toThrow();
});
