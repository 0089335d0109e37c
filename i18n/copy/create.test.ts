import { initI18n } from '../i18n';
import * as createCopy from './create';

function textsOf(copy: unknown): string[] {
  if (typeof copy === 'function') return [copy('Miami')];
  return typeof copy === 'object' && copy ? Object.values(copy).flatMap(textsOf) : [String(copy)];
}

test('every sentence of the create screens is in the current language, with all its values filled in', async () => {
  await initI18n('en');
  const english = textsOf(createCopy);
  await initI18n('pt');

  const sentences = textsOf(createCopy).filter((text) => text.split(' ').length > 2);
  expect(sentences.filter((text) => english.includes(text) || text.includes('{{'))).toEqual([]);
});
