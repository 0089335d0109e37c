import { parseAuthRateLimitRetrySeconds } from './authRateLimit';
import { classifyDatabaseError } from './databaseErrors';

test.each([
  [{ code: 'PGRST205', message: 'Could not find the table' }, 'SCHEMA_UNAVAILABLE'],
  [{ message: 'new row violates row-level security policy' }, 'RLS_DENIED'],
  [{ code: '', message: 'TypeError: Load failed' }, 'NETWORK_ERROR'],
  [new Error('NSURLErrorDomain Code=-1009'), 'NETWORK_ERROR'],
  [{ code: '57014', message: 'canceling statement due to statement timeout' }, 'SUPABASE_ERROR'],
  [{ code: 'P0001', message: 'host_offline' }, 'SUPABASE_ERROR'],
  [null, 'SUPABASE_ERROR'],
])('%j is classified as %s', (error, code) => {
  expect(classifyDatabaseError(error)).toBe(code);
});

test.each([
  ['For security purposes, you can only request this after 42 seconds.', undefined, 42],
  ['Rate limit reached, retry in 10 minutes', undefined, 300],
  ['', '429', 60],
  ['The code expires in 30 seconds', 400, undefined],
])('for the error %j with status %s, the wait is %s seconds', (message, status, seconds) => {
  expect(parseAuthRateLimitRetrySeconds(message, status)).toBe(seconds);
});
