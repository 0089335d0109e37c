import { initI18n, t } from '@i18n/i18n';

import {
  buildBadgeCatalogProgress,
  buildMeaningfulProfileBadges,
  describeProfileBadge,
  groupBadgeCatalog,
} from './badges';
import { parseFanPassportLocationInput } from './editor/homeLocation';
import { reconcileProfileLocationFields } from './profileLocation';
import { parseDeclaredProfessionalAffiliations } from './public/professionalAffiliations';
import { buildSceneIdentityChips, resolveSceneIdentityTitle } from './taste/sceneIdentity';

test.each([
  ['Portland, ME', undefined, 'US'],
  ['Portland, Maine', undefined, 'US'],
  ['Portland, OR', 'portland', 'US'],
  ['Portland, Oregon', 'portland', 'US'],
  ['Paris, Texas', undefined, 'US'],
  ['Vancouver, WA', undefined, 'US'],
  ['Vancouver', 'vancouver', 'CA'],
  ['Berlin, DE', 'berlin', 'DE'],
  ['London, UK', 'london', 'GB'],
  ['London, Ontario', undefined, 'CA'],
  ['Guadalajara, Spain', undefined, 'ES'],
  ['Guadalajara, Jalisco', 'guadalajara', 'MX'],
])('%s is read as the city that it names', (text, key, country) => {
  const location = parseFanPassportLocationInput(text);
  expect([location.locationKey, location.country]).toEqual([key, country]);
});

test('a profile shows the highest badge of each kind, then the crews', () => {
  const fanPulse = { total: 6, eventsJoined: 0, eventsCreated: 0, checkIns: 10 };
  const { earned, close } = groupBadgeCatalog(buildBadgeCatalogProgress(fanPulse));
  expect(earned.map(({ id }) => id)).toContain('scene-regular');
  expect(close.map(({ id }) => id)).toEqual(['pulse-early-explorer']);

  const badges = buildMeaningfulProfileBadges({ fanPulse, tribes: ['', 'tribe-rooftop-regulars'] });
  expect(badges.map(({ value }) => value)).toEqual([
    'Getting Started',
    'Scene Regular',
    'Check-in Regular',
    'Nightlife Crew',
  ]);
});

test('in other languages, a crew without its own name shows its tribe’s name', async () => {
  const badges = buildMeaningfulProfileBadges({
    fanPulse: { total: 0, eventsJoined: 0, eventsCreated: 0, checkIns: 0 },
    tribes: ['tribe-night-owls', 'tribe-taco-hunters'],
  });
  const describe = () => badges.map((badge) => Object.values(describeProfileBadge(badge, t)));
  expect(describe()).toEqual([
    ['Nightlife Crew', 'Night Owls'],
    ['Taco Crew', 'Taco Hunters'],
  ]);
  await initI18n('es');
  expect(describe()).toEqual([
    ['Banda de la noche', 'Trasnochadores'],
    ['Cazatacos', null],
  ]);
  await initI18n('en');
});

test('a member’s tastes decide their scene, and their activity decides their role', async () => {
  const host = {
    interests: ['Music', 'Rooftop bars', 'Food'],
    tribes: [],
    eventsJoined: 30,
    eventsCreated: 3,
    eventIntents: ['rooftops'],
    favoriteCategories: ['food'],
  };
  expect(resolveSceneIdentityTitle(host, t)).toBe('Nightlife Host');
  expect(buildSceneIdentityChips(host, t)).toEqual(['Rooftop Regular', 'Food & Drink Fan']);
  await initI18n('es');
  expect(buildSceneIdentityChips(host, t)[1]).toBe('Fan de comida y bebida');
  const fan = {
    ...host,
    interests: ['Sports', 'Beyoncé'],
    eventIntents: [],
    favoriteCategories: ['world_cup'],
  };
  expect(buildSceneIdentityChips(fan, t)).toEqual(['Fan del Mundial', 'Fan de Beyoncé']);
  await initI18n('en');

  const newcomer = { interests: [], tribes: ['Salsa vibes'], eventsJoined: 0, eventsCreated: 0 };
  expect(resolveSceneIdentityTitle(newcomer, t)).toBe('Salsa Explorer');
  expect(resolveSceneIdentityTitle({ ...newcomer, tribes: [] }, t)).toBeNull();
});

test('a town that isn’t in the registry gets no country', () => {
  const town = parseFanPassportLocationInput('Smallville');
  expect(reconcileProfileLocationFields(town)).toMatchObject({ city: 'Smallville', country: '' });
});

test('affiliations are read from a bio', () => {
  const bio =
    'Late sets.\naffiliations: Casa Ritmo — Resident; no separator; Velvet Hour — Partner..\nNot this — one';
  expect(parseDeclaredProfessionalAffiliations(bio)).toEqual({
    overview: 'Late sets.',
    affiliations: [
      { organizationName: 'Casa Ritmo', relationship: 'Resident' },
      { organizationName: 'Velvet Hour', relationship: 'Partner.' },
    ],
  });
  expect(parseDeclaredProfessionalAffiliations('Myaffiliations: A — B').affiliations).toEqual([]);
});
