import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';

import { fetchProfilePassportFromBackend } from '../profile/ownProfileSource';
import { useLocaleStore } from './useLocaleStore';

const app = setUpApp();
const locale = useLocaleStore.getState;

it('the device and the profile both get the language that was chosen last, even if it was chosen offline', async () => {
  await locale().setLanguage('es');
  await locale().completeLanguagePrompt();

  const { id } = await app.signInNewMember();
  await app.backend.sql('insert into profiles (id) values ($1) on conflict do nothing', [id]);
  const readProfile = () => fetchProfilePassportFromBackend(null, id);
  const expectSynced = (language: string) =>
    eventually(async () =>
      expect(await app.backend.sql('select preferred_language from profiles where id = $1', [id])).toEqual([
        { preferred_language: language },
      ]),
    );
  await readProfile();
  await expectSynced('es');

  app.goOffline();
  await locale().setLanguage('fr');
  app.goOnline();
  await readProfile();
  expect(locale().language).toBe('fr');
  await expectSynced('fr');

  await app.backend.sql("update profiles set preferred_language = 'pt' where id = $1", [id]);
  await eventually(async () => {
    await readProfile();
    expect(locale().language).toBe('pt');
  });
});
