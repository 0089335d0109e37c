/*
 * Checks what a backend failure prints in a release build and which runtime code its report gets.
 * Both the feature log line and the error report go through console.warn, so warningsFor replaces
 * that with a silent mock and returns the recorded calls. The last table covers the normalization
 * of thrown values without any logging.
 */
import { type BackendFailure, logBackendFailure } from './backendFailureLog';
import { normalizeUnknownError } from './runtimeError';

// Without this, the next spy would still hold the calls of the previous test.
afterEach(() => jest.restoreAllMocks());

function warningsFor(failure: BackendFailure) {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  logBackendFailure(failure);
  return warn.mock.calls;
}

test('a release build prints only words and values that can’t contain private data', () => {
  const data = { count: 3, email: 'ana@example.com', status: 'draft' };
  // The tag is [follow] because no feature is given and "unfollow_ana_failed" contains "follow_".
  // NOT_FOUND without a cause isn't reported, so this is the only warning.
  expect(warningsFor({ code: 'NOT_FOUND', message: 'unfollow_ana_failed', action: 'remove', data })).toEqual([
    ['[follow] event', { code: 'NOT_FOUND', count: 3 }],
  ]);
});

test.each<[BackendFailure, string | undefined]>([
  [{ code: 'AUTH_REQUIRED', message: 'quiet', cause: new Error('x') }, undefined],
  [{ code: 'RLS_DENIED', message: 'refused', cause: new Error('x') }, undefined],
  [{ code: 'VALIDATION_ERROR', message: 'empty' }, undefined],
  [{ code: 'VALIDATION_ERROR', message: 'empty', cause: {} }, 'DATA_SHAPE_INVALID'],
  [{ code: 'SUPABASE_ERROR', message: 'feed', cause: { message: 'Statement Timeout' } }, 'DATABASE_TIMEOUT'],
  [{ code: 'SUPABASE_ERROR', message: 'feed', cause: { message: 'La requête a expiré' } }, 'NETWORK_ERROR'],
  [{ code: 'RATE_LIMITED', message: 'slow', cause: new Error('not found') }, 'UNKNOWN_RUNTIME_ERROR'],
])('%j is reported as %s', (failure, code) => {
  // Without a report there is no such call, and the code is undefined.
  const report = warningsFor(failure).find(([tag]) => tag === '[runtimeError]');
  expect(report?.[1].code).toBe(code);
});

test.each([
  ['Network Request Failed', 'NETWORK_ERROR', "We couldn't load this right now."],
  [{ code: '57014', message: 'query timeout' }, 'DATABASE_TIMEOUT', /taking too long/],
  [{ code: '42501', message: 'no' }, 'PERMISSION_DENIED', /access/],
  [new Error("Cannot read property 'author' of undefined"), 'AUTH_SESSION_MISSING', 'Something went wrong.'],
  [undefined, 'UNKNOWN_RUNTIME_ERROR', 'Something went wrong.'],
])('the thrown value %j is reported as %s', (value, code, userMessage) => {
  expect(normalizeUnknownError(value)).toMatchObject({
    code,
    userMessage: expect.stringMatching(userMessage),
  });
});
