import { initI18n } from '../i18n';
import { TRAVEL_MODE_COPY } from './travelMode';
import { formatWorldCupHomeMeta } from './worldCup';

afterEach(() => initI18n('en'));

it('translates both the texts and the functions of a group', async () => {
  await initI18n('es');
  expect(TRAVEL_MODE_COPY.home.heroTitle).toBe('✈️ Modo Viaje');
  expect(TRAVEL_MODE_COPY.home.fallbackSectionLabel('Austin, TX')).toBe('Popular fuera de Austin');
});

it('counts missing values as zero, and mentions live scenes only if there are any', () => {
  expect(formatWorldCupHomeMeta({})).toBe('0 watch parties · 0 public viewing spots · 0 supporter scenes');
  expect(
    formatWorldCupHomeMeta({
      watchPartiesTonight: 1,
      fanZonesNearMe: 2,
      supporterScenesByTeam: 1,
      liveScenes: 2,
    }),
  ).toBe('1 watch party · 2 public viewing spots · 1 supporter scene · 2 live now');
});
