/*
 * Defines the cities of the United States in four lists, from featured cities to those not yet
 * open. The lists differ mainly in the tier passed to `defineCities`, which sets the market and
 * the enabled flags; shared fields and row overrides then adjust the result. Moving a row to
 * another list therefore changes how the app may use the city.
 */
import { defineCities, READY_MARKET } from './cityRows';

/**
 * The shared market replaces the limited one that `global_fan_city` would give, so these cities
 * are ready, unlike the fan cities abroad in the same tier. San Diego's radius of 58 km reaches
 * Oceanside, about 57 km from its centre. `resolveCanonicalMarket` returns Washington's override
 * as the onboarding key in place of `washington-dc`.
 */
export const FEATURED_US_CITIES = defineCities(
  'global_fan_city',
  [
    ['san-diego', 'San Diego', 'US', 'CA', 32.7157, -117.1611, 58, 'America/Los_Angeles'],
    ['chicago', 'Chicago', 'US', 'IL', 41.8781, -87.6298, 35, 'America/Chicago'],
    [
      'washington-dc',
      'Washington',
      'US',
      'DC',
      38.9072,
      -77.0369,
      30,
      'America/New_York',
      { onboardingCityKey: 'washington-dc-us' },
    ],
    ['las-vegas', 'Las Vegas', 'US', 'NV', 36.1699, -115.1398, 25, 'America/Los_Angeles'],
    ['austin', 'Austin', 'US', 'TX', 30.2672, -97.7431, 25, 'America/Chicago'],
    ['denver', 'Denver', 'US', 'CO', 39.7392, -104.9903, 30, 'America/Denver'],
    ['nashville', 'Nashville', 'US', 'TN', 36.1627, -86.7816, 25, 'America/Chicago'],
    ['new-orleans', 'New Orleans', 'US', 'LA', 29.9511, -90.0715, 20, 'America/Chicago'],
  ],
  { featured: true, market: READY_MARKET },
);

/**
 * `minneapolis-st-paul` is also a key of `METRO_CHILD_ROWS`, so the two must be renamed together.
 * Tampa Bay is the label of the whole area, while its `city` is Tampa. Phoenix needs its own time
 * zone because it doesn't observe daylight saving time, as Denver does.
 */
export const US_TRAVEL_CITIES = defineCities('travel_city', [
  ['minneapolis-st-paul', 'Minneapolis–St. Paul', 'US', 'MN', 44.9637, -93.1768, 30, 'America/Chicago'],
  ['tampa-bay', 'Tampa Bay', 'US', 'FL', 27.9506, -82.4572, 40, 'America/New_York', { city: 'Tampa' }],
  ['orlando', 'Orlando', 'US', 'FL', 28.5383, -81.3792, 30, 'America/New_York'],
  ['phoenix', 'Phoenix', 'US', 'AZ', 33.4484, -112.074, 40, 'America/Phoenix'],
  ['portland', 'Portland', 'US', 'OR', 45.5152, -122.6784, 25, 'America/Los_Angeles'],
  ['pittsburgh', 'Pittsburgh', 'US', 'PA', 40.4406, -79.9959, 20, 'America/New_York'],
  ['detroit', 'Detroit', 'US', 'MI', 42.3314, -83.0458, 30, 'America/Detroit'],
  ['charlotte', 'Charlotte', 'US', 'NC', 35.2271, -80.8431, 25, 'America/New_York'],
  ['san-antonio', 'San Antonio', 'US', 'TX', 29.4241, -98.4936, 30, 'America/Chicago'],
  ['salt-lake-city', 'Salt Lake City', 'US', 'UT', 40.7608, -111.891, 25, 'America/Denver'],
]);

/**
 * These cities are enabled everywhere with a limited market, but aren't featured. Metro children
 * get the same tier, so `phase_1` alone doesn't tell a city from a child; `parentCityKey` does.
 */
export const US_COMMUNITY_CITIES = defineCities('phase_1', [
  ['albuquerque', 'Albuquerque', 'US', 'NM', 35.0844, -106.6504, 20, 'America/Denver'],
  ['baltimore', 'Baltimore', 'US', 'MD', 39.2904, -76.6122, 20, 'America/New_York'],
  ['birmingham', 'Birmingham', 'US', 'AL', 33.5186, -86.8104, 20, 'America/Chicago'],
  ['boise', 'Boise', 'US', 'ID', 43.615, -116.2023, 15, 'America/Boise'],
  ['buffalo', 'Buffalo', 'US', 'NY', 42.8864, -78.8784, 20, 'America/New_York'],
  ['cincinnati', 'Cincinnati', 'US', 'OH', 39.1031, -84.512, 20, 'America/New_York'],
  ['cleveland', 'Cleveland', 'US', 'OH', 41.4993, -81.6944, 25, 'America/New_York'],
  ['columbus', 'Columbus', 'US', 'OH', 39.9612, -82.9988, 25, 'America/New_York'],
  ['des-moines', 'Des Moines', 'US', 'IA', 41.5868, -93.625, 15, 'America/Chicago'],
  ['green-bay', 'Green Bay', 'US', 'WI', 44.5133, -88.0133, 15, 'America/Chicago'],
  ['indianapolis', 'Indianapolis', 'US', 'IN', 39.7684, -86.1581, 25, 'America/Indiana/Indianapolis'],
  ['jacksonville', 'Jacksonville', 'US', 'FL', 30.3322, -81.6557, 30, 'America/New_York'],
  ['louisville', 'Louisville', 'US', 'KY', 38.2527, -85.7585, 20, 'America/Kentucky/Louisville'],
  ['memphis', 'Memphis', 'US', 'TN', 35.1495, -90.049, 25, 'America/Chicago'],
  ['milwaukee', 'Milwaukee', 'US', 'WI', 43.0389, -87.9065, 20, 'America/Chicago'],
  ['oklahoma-city', 'Oklahoma City', 'US', 'OK', 35.4676, -97.5164, 25, 'America/Chicago'],
  ['providence', 'Providence', 'US', 'RI', 41.824, -71.4128, 15, 'America/New_York'],
  ['raleigh', 'Raleigh', 'US', 'NC', 35.7796, -78.6382, 25, 'America/New_York'],
  ['sacramento', 'Sacramento', 'US', 'CA', 38.5816, -121.4944, 25, 'America/Los_Angeles'],
  ['st-louis', 'St. Louis', 'US', 'MO', 38.627, -90.1994, 25, 'America/Chicago'],
]);

/**
 * The tier turns off all three enabled flags and closes the market. `catalogPhase` is only an
 * extra field here: changing it wouldn't open a city, but another tier would.
 */
export const US_FUTURE_CITIES = defineCities(
  'future_city',
  [
    ['anchorage', 'Anchorage', 'US', 'AK', 61.2181, -149.9003, 20, 'America/Anchorage'],
    ['honolulu', 'Honolulu', 'US', 'HI', 21.3069, -157.8583, 20, 'Pacific/Honolulu'],
  ],
  { catalogPhase: 'phase_2' },
);
