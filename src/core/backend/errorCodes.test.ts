import { initI18n, t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { DEFAULT_USER_MESSAGES } from './errorCodes';

test('every default message can be shown in the member’s language', async () => {
  await initI18n('es');

  expect(Object.values(DEFAULT_USER_MESSAGES).filter((text) => translateKnownCopy(text, t) === text)).toEqual(
    [],
  );
});
