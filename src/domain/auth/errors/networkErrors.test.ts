import { classifyAuthLinkFailure } from './linkFailures';
import { mapPhoneAuthErrorCode } from './phoneErrors';
import { mapGoogleAuthErrorCode } from './providerErrors';
import { normalizeAuthServiceError } from './serviceErrors';

test.each([
  'The request timed out.',
  'Network request timed out',
  'A solicitação expirou.',
  'La conexión de red se perdió.',
  'TypeError: fetch failed',
])('sign-in reports %j as a network error', (message) => {
  expect(mapGoogleAuthErrorCode({ mode: 'unavailable', rawMessage: message })).toBe('network');
  expect(mapPhoneAuthErrorCode({ rawMessage: message })).toBe('network');
  expect(classifyAuthLinkFailure(message)).toBe('network');
  expect(normalizeAuthServiceError({ message })).toMatchObject({ category: 'network', retryable: true });
});
