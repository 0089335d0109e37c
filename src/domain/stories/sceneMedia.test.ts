/*
 * Checks in Spanish that a stock title is translated while other text passes through unchanged.
 */
import { initI18n, t } from '@i18n/i18n';

import { localizeSceneTitle } from './sceneMedia';

test('a placeholder for a caption is translated, and a real caption is not', async () => {
  await initI18n('es');
  expect(['Scene', 'New York'].map((title) => localizeSceneTitle(title, t))).toEqual(['Escena', 'New York']);
});
