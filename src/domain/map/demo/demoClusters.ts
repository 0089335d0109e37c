import type { CityCluster } from '../clusters/mapClusters';

/** Accounts that may use demo data see these clusters on the globe. */
// prettier-ignore
export const mockCityClusters: readonly CityCluster[] = [
  { id: 'city_1', name: 'New York', country: 'United States', coordinates: [40.7128, -74.006], eventCount: 142, dominantCategory: 'sports', cityKey: 'nyc-new-jersey', spotCount: 120 },
  { id: 'city_2', name: 'London', country: 'United Kingdom', coordinates: [51.5074, -0.1278], eventCount: 96, dominantCategory: 'music' },
  { id: 'city_3', name: 'Los Angeles', country: 'United States', coordinates: [34.0522, -118.2437], eventCount: 88, dominantCategory: 'fan_zone' },
  { id: 'city_4', name: 'São Paulo', country: 'Brazil', coordinates: [-23.5505, -46.6333], eventCount: 74, dominantCategory: 'sports' },
  { id: 'city_5', name: 'Miami', country: 'United States', coordinates: [25.7617, -80.1918], eventCount: 67, dominantCategory: 'nightlife', cityKey: 'miami', spotCount: 48 },
  { id: 'city_6', name: 'Mexico City', country: 'Mexico', coordinates: [19.4326, -99.1332], eventCount: 59, dominantCategory: 'food' },
  { id: 'city_7', name: 'Toronto', country: 'Canada', coordinates: [43.6532, -79.3832], eventCount: 45, dominantCategory: 'music' },
  { id: 'city_8', name: 'Buenos Aires', country: 'Argentina', coordinates: [-34.6037, -58.3816], eventCount: 38, dominantCategory: 'sports' },
];
