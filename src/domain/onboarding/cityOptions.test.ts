import { resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';

import { type CityInventory, listCityOptions } from './cityOptions';

const find = (name: string, inventory: CityInventory = new Map()) =>
  listCityOptions(inventory).filter(({ cityName }) => cityName === name);

it('offers a city once, however many lists name it', () => {
  expect(find('New York')).toHaveLength(1);
});

it('offers a market that has not opened only once something is on there', () => {
  const inventory = new Map([[resolveBackendCityKeyFromName('Anchorage') ?? '', { spots: 0, events: 1 }]]);

  expect(find('Anchorage')).toEqual([]);
  expect(find('Anchorage', inventory)).toMatchObject([{ marketStatus: 'limited' }]);
});
