import { initI18n, t } from '@i18n/i18n';

import { localizeAuthServiceMessage } from './messageCopy';
import { PHONE_AUTH_ERROR_MESSAGES } from './phoneErrors';
import { APPLE_AUTH_ERROR_MESSAGES, GOOGLE_AUTH_ERROR_MESSAGES } from './providerErrors';
import * as serviceMessages from './serviceMessages';

test('every fixed message is translated, and no raw payload is shown', async () => {
  await initI18n('es');
  const messages = [
    serviceMessages,
    PHONE_AUTH_ERROR_MESSAGES,
    APPLE_AUTH_ERROR_MESSAGES,
    GOOGLE_AUTH_ERROR_MESSAGES,
  ]
    .flatMap((table): string[] => Object.values(table))
    .concat('{"code":500}', 'See https://example.com/auth/v1/otp', 'auth.linkExpiredDescription');
  expect(messages.filter((message) => localizeAuthServiceMessage(message, t) === message)).toEqual([]);
});
