import { setUpApp } from '@dev/testing/appBackend';

import { syncPreferredLanguageToProfile } from './preferredLanguage';

const app = setUpApp();

it('saves the language in the member’s own profile and returns true only when it was saved', async () => {
  expect(await syncPreferredLanguageToProfile('fr')).toBe(false);

  const member = await app.signInNewMember();
  await app.backend.sql('insert into profiles (id) values ($1) on conflict do nothing', [member.id]);
  expect(await syncPreferredLanguageToProfile('es')).toBe(true);

  app.goOffline();
  expect(await syncPreferredLanguageToProfile('pt')).toBe(false);
  expect(await app.backend.sql('select preferred_language from profiles where id = $1', [member.id])).toEqual(
    [{ preferred_language: 'es' }],
  );
});
