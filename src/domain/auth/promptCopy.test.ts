import { initI18n, t } from '@i18n/i18n';

import type { PendingAuthAction } from './pendingAction';
import { getAuthPromptCopy, getPendingPromptCopy } from './promptCopy';

const { title, message } = getAuthPromptCopy('claim_venue');
const pending = (intentTitle: string, intentMessage: string): PendingAuthAction => ({
  type: 'claim_venue',
  createdAt: '2026-06-11T12:00:00Z',
  payload: { intentTitle, intentMessage },
});

test('the sign-in prompt shows the text of the screen that opened it, or else the translated text for the action', async () => {
  await initI18n('es');
  const usual = { title: t('auth.prompt.default.title'), message: t('auth.prompt.claim_venue.message') };
  const own = { title: 'Reclama este perfil', message: 'Inicia sesión para editarlo.' };

  expect(getPendingPromptCopy('claim_venue', pending(own.title, own.message), t)).toEqual(own);
  expect(getPendingPromptCopy('claim_venue', pending(title, message), t)).toEqual(usual);
  expect(getPendingPromptCopy('claim_venue', { ...pending('', ''), type: 'follow' }, t)).toEqual(usual);
});
