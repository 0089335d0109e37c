import { resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';

import { type CityInventory, listCityOptions } from './cityOptions';

const find = (name: string, inventory: CityInventory = new Map()) =>
  listCityOptions(inventory).filter(({ cityName }) => cityName === name);

it('offers a city once, even if several lists contain it', () => {
  expect(find('New York')).toHaveLength(1);
});

it.each([
  ['Anchorage', 'limited'],
  ['Mexico City', 'ready'],
])('offers %s, which hasn’t launched yet, only if it has an event', (name, marketStatus) => {
  const inventory = new Map([[resolveBackendCityKeyFromName(name) ?? '', { spots: 0, events: 1 }]]);

  expect(find(name)).toEqual([]);
  expect(find(name, inventory)).toMatchObject([{ marketStatus }]);
});
