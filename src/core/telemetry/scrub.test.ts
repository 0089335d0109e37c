import { redactObject, scrubTelemetryRecord, scrubTelemetryString } from './scrub';

test.each([
  ['bearer abc.def-1 refused', 'Bearer [REDACTED] refused'],
  ['(https://x.test/a?token=1) failed', '([REDACTED_URL]) failed'],
  ['opened oravine://event/1?invite=abc', 'opened [REDACTED_URL]'],
  [
    '/callback?token_hash=a&code=b&invite=c&type=email',
    '/callback?token_hash=[REDACTED]&code=[REDACTED]&invite=[REDACTED]&type=email',
  ],
  ['/event/1?emailInvite=abc', '/event/1?emailInvite=[REDACTED]'],
  ['refresh_token=abc statusCode=500', 'refresh_token=[REDACTED] statusCode=500'],
  ['row 0a0a0a0a-0000-4000-8000-00000000000a', 'row [REDACTED_ID]'],
  ['call +1 (305) 555-0100, order 12345678', 'call [REDACTED_PHONE], order 12345678'],
  ['at 2026-06-11T20:00:00Z', 'at 2026-06-11T20:00:00Z'],
])('replaces only private data in %j', (text, expected) => {
  expect(scrubTelemetryString(text, 200)).toBe(expected);
});

test("removes a context's sensitive fields at any depth, even if the context refers to itself", () => {
  const context: Record<string, unknown> = {
    userId: 'u1',
    step: { Route: '/u/ana', to: ['ana@example.com'] },
  };
  context.self = context;

  expect(scrubTelemetryRecord(redactObject(context))).toEqual({
    userId: '[redacted]',
    step: { Route: '[REDACTED_ROUTE]', to: ['[REDACTED_EMAIL]'] },
    self: '[REDACTED_NESTED]',
  });
});
