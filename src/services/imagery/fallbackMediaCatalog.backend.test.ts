import { setUpApp } from '@dev/testing/appBackend';

import { resolveCityImageByRegionalKey } from '@/domain/imagery/sources/cityImages';

import { hydrateFallbackMediaCatalog } from './fallbackMediaCatalog';

const app = setUpApp();

test('a tagged row replaces a city’s picture, even after a failed load', async () => {
  await app.backend.sql(
    `insert into event_images (slug, public_url, tags) values
     ('city-france', 'https://art.example/paris.jpg', '{fallback_catalog}'),
     ('city-spain', 'https://art.example/madrid.jpg', '{}')`,
  );

  app.goOffline();
  expect(await hydrateFallbackMediaCatalog()).toBe(0);
  app.goOnline();
  expect(await hydrateFallbackMediaCatalog()).toBe(1);
  expect(resolveCityImageByRegionalKey('Paris')).toEqual({ uri: 'https://art.example/paris.jpg' });
});
