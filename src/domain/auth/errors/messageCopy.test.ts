import { initI18n, t } from '@i18n/i18n';

import { describeAuthFailure, localizeAuthServiceMessage, providerErrorAlertMessage } from './messageCopy';
import { PHONE_AUTH_ERROR_MESSAGES } from './phoneErrors';
import { mapAuthOtpError, mapPasswordUpdateError } from './serviceErrors';
import * as serviceMessages from './serviceMessages';

test('every fixed message is translated, and no raw payload is shown', async () => {
  await initI18n('es');
  const messages = [serviceMessages, PHONE_AUTH_ERROR_MESSAGES]
    .flatMap((table): string[] => Object.values(table))
    .concat('{"code":500}', 'See https://example.com/auth/v1/otp', 'auth.linkExpiredDescription');
  expect(messages.filter((message) => localizeAuthServiceMessage(message, t) === message)).toEqual([]);
});

test('a member who requests mails too often sees how long to wait', async () => {
  await initI18n('es');
  const refusal = 'For security purposes, you can only request this after 42 seconds.';
  expect(describeAuthFailure(mapAuthOtpError({ message: refusal, status: 429 }, 'otp'), t)).toMatch(
    /intentos.*42/,
  );
});

test('a member with another language doesn’t see the backend’s English text', async () => {
  await initI18n('fr');
  const refusal = mapAuthOtpError({ message: 'Error sending magic link email', status: 500 }, 'otp');
  expect(describeAuthFailure(refusal, t)).toMatch(/lien de connexion/);
});

test('the message about a failed sign-in contains the provider’s name', async () => {
  await initI18n('es');
  expect(providerErrorAlertMessage(t, 'google', { errorCode: 'network' })).toMatch(/conectar.*Google/);
  expect(providerErrorAlertMessage(t, 'apple', { errorCode: 'network' })).toMatch(/conectar.*Apple/);
});

test.each([
  ['Password should be at least 8 characters.', 'auth.service.passwordTooShort'],
  ['Password should contain at least one character of each: abc, ABC, 123', 'auth.service.passwordWeak'],
  ['New password should be different from the old password.', 'auth.service.passwordUnchanged'],
] as const)('a refused password is explained: %s', (refusal, key) => {
  expect(mapPasswordUpdateError(refusal)).toBe(t(key));
});
