import { setUpApp } from '@dev/testing/appBackend';

import { syncPreferredLanguageToProfile } from './preferredLanguage';

const app = setUpApp();

it('writes the language to the member’s own profile, and says so only when it landed', async () => {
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
