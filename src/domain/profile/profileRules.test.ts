import { profileSettings } from '@config/profile';
import { initI18n, t } from '@i18n/i18n';

import { localizeMemberName, pickPersistedDisplayName } from './displayNames';
import { resolveFanPulseLevel } from './fanScore';
import { generateFunDisplayAlias } from './funAlias';
import { normalizeInstagramHandle, normalizeWebsiteUrl } from './passportFields';
import { ensureProfileUserShape } from './profileShape';
import { splitProfileVibes } from './taste/scenePassport';
import { dedupeCulturePreferences, resolveFollowedTribeLabel } from './taste/taxonomyLabels';
import { suggestProfileTribes } from './taste/tribeCatalog';
import { suggestUsername, validateUsernameFormat } from './usernames';

test('a placeholder name becomes an alias, and an invalid privacy mode becomes the most private one', () => {
  const profile = ensureProfileUserShape({
    fanPassport: { displayName: ' Oravine User ' },
    privacy: { profileVisibility: 'Public', directMessageAudience: 'nobody' },
    createdAt: '2026-01-01T00:00:00Z',
  });

  expect(profile).toMatchObject({
    fanPassport: {
      displayName: 'Ember Bison 4749',
      username: '@member',
      location: { city: 'Your city', country: 'USA' },
    },
    privacy: { profileVisibility: 'private', directMessageAudience: 'followers' },
    updatedAt: '2026-01-01T00:00:00Z',
  });
});

test.each([
  ['00000000-0000-4000-8000-000000000000', 'Electric Panda 1000'],
  ['FFFFFFFF-0000-4000-8000-000000000000', 'Rocket Crab 3535'],
  ['abc', 'Pixel Koala 6659'],
])('the alias of %s is %s', (id, alias) => {
  expect(generateFunDisplayAlias(id)).toBe(alias);
});

test.each([
  ['New', 'Stored', 'New'],
  ['Oravine member', 'Stored', 'Stored'],
  ['', 'Stored', 'Stored'],
])('saving the name "%s" over "%s" keeps %s', (candidate, existing, kept) => {
  expect(pickPersistedDisplayName({ candidate, existing })).toBe(kept);
});

test.each([
  ['@', 'empty'],
  ['a-b', 'invalid_chars'],
  ['abc', 'too_short'],
  ['a'.repeat(21), 'too_long'],
  ['@@Admin', 'reserved'],
])('the username %s is refused as %s', (text, reason) => {
  expect(validateUsernameFormat(text)).toMatchObject({ ok: false, reason });
});

test('a suggested username has no half words', () => {
  const names = ['Gabrielle Côté-Lévesque', 'Ana Sol', 'Hubertwolfeschlegelstein'];
  expect(names.map(suggestUsername)).toEqual(['gabrielle_cote', 'ana_sol', 'hubertwolfeschlegels']);
});

test('only the configured account keeps its short username', () => {
  expect(validateUsernameFormat('jo', '').ok).toBe(false);
  jest.replaceProperty(profileSettings, 'founderUserId', 'founder');
  jest.replaceProperty(profileSettings, 'founderGrandfatheredUsername', 'jo');

  expect([validateUsernameFormat('jo', 'founder').ok, validateUsernameFormat('jo', 'someone').ok]).toEqual([
    true,
    false,
  ]);
});

test('valid links are normalised, and other texts are refused', () => {
  const handles = ['@@Fan.Page', 'https://www.instagram.com/Fan.Page/?hl=en', 'fan page'];
  expect(handles.map(normalizeInstagramHandle)).toEqual(['fan.page', 'fan.page', null]);
  expect(['example.com', 'two words', 'javascript:alert(1)', ''].map(normalizeWebsiteUrl)).toEqual([
    'https://example.com/',
    null,
    null,
    null,
  ]);
});

test('stored vibe tags are read even if they are incomplete', () => {
  const tags = [
    'late_night_out',
    'scene:schedule:weekends',
    'scene:schedule:late_night',
    'scene:price:free',
    'scene::x',
    'scene:league:a:b',
  ];

  expect(splitProfileVibes(tags)).toMatchObject({
    displayVibes: [{ id: 'late_night_out', label: 'late night out' }],
    scenePassport: { schedulePreference: 'late_night', pricePreference: 'any', favoriteLeagues: ['a:b'] },
  });
});

test('an older culture or tribe id finds its catalog entry, and an unknown id gets a readable name', () => {
  expect(
    dedupeCulturePreferences([
      { id: 'Latino-Nightlife' },
      { id: 'culture-latam' },
      { id: 'culture_street_food' },
    ]),
  ).toEqual([
    { id: 'culture-latam', label: 'Latin American' },
    { id: 'culture_street_food', label: 'Street Food' },
  ]);
  expect(resolveFollowedTribeLabel('Tribe_jazz_cats')).toEqual({ id: 'tribe-jazz-cats', name: 'Jazz Cats' });
  expect(resolveFollowedTribeLabel('tribe_k_pop_fans').name).toBe('K Pop Fans');
});

test("New York's supporter tribes are suggested only there", () => {
  const idsIn = (cityName: string) =>
    suggestProfileTribes({ nationalTeamCodes: ['BR'], cityName, limit: 2 }).map(({ id }) => id);

  expect(idsIn('Brooklyn, NY')).toEqual(['tribe-brazil-supporters', 'tribe-brazil-nyc']);
  expect(idsIn('Miami')).toEqual(['tribe-brazil-supporters', 'tribe-fan-watch-party']);
  expect(suggestProfileTribes({ cityName: 'Miami' })).toEqual([]);
});

test('a score at the upper bound of a level still belongs to that level', () => {
  expect([-1, 50, 51, 5000].map((total) => resolveFanPulseLevel(total).tier)).toEqual([1, 1, 2, 6]);
});

test('a placeholder for a name is translated, and a real name is not', async () => {
  await initI18n('es');
  expect(['Oravine member', 'Someone', 'Jordan'].map((name) => localizeMemberName(name, t))).toEqual([
    'Miembro de Oravine',
    'Alguien',
    'Jordan',
  ]);
});
