/*
 * Defines the cities of Canada and Mexico and those overseas that belong to the fan and travel
 * tiers. The lists are built once, when the module loads. The tier passed to `defineCities` sets
 * each list's market and flags, and two of the lists then turn onboarding off through the shared
 * fields. Coordinates are in decimal degrees, negative to the south and west.
 */
import { defineCities } from './cityRows';

/**
 * No shared fields are passed, so these cities stay enabled in onboarding, unlike the other two
 * `travel_city` lists here. Keep `QC` for Montréal: `describeRegion` shows it unchanged, whereas
 * `QUE` would be shown as Querétaro.
 */
export const CANADA_CITIES = defineCities('travel_city', [
  ['montreal', 'Montréal', 'CA', 'QC', 45.5019, -73.5674, 25, 'America/Toronto'],
  ['calgary', 'Calgary', 'CA', 'AB', 51.0447, -114.0719, 25, 'America/Edmonton'],
  ['edmonton', 'Edmonton', 'CA', 'AB', 53.5461, -113.4938, 20, 'America/Edmonton'],
  ['ottawa', 'Ottawa', 'CA', 'ON', 45.4215, -75.6972, 25, 'America/Toronto'],
  ['winnipeg', 'Winnipeg', 'CA', 'MB', 49.8951, -97.1384, 20, 'America/Winnipeg'],
]);

/** Onboarding may offer these cities although `enabledInOnboarding` is false: see `listCityOptions`. */
export const MEXICO_CITIES = defineCities(
  'travel_city',
  [
    ['tijuana', 'Tijuana', 'MX', 'BCN', 32.5149, -117.0382, 15, 'America/Tijuana'],
    ['rosarito', 'Rosarito', 'MX', 'BCN', 32.3661, -117.0618, 10, 'America/Tijuana'],
    ['ensenada', 'Ensenada', 'MX', 'BCN', 31.8667, -116.5964, 15, 'America/Tijuana'],
    ['valle-de-guadalupe', 'Valle de Guadalupe', 'MX', 'BCN', 32.0958, -116.5725, 15, 'America/Tijuana'],
    ['mexicali', 'Mexicali', 'MX', 'BCN', 32.6245, -115.4523, 15, 'America/Tijuana'],
    ['puebla', 'Puebla', 'MX', 'PUE', 19.0414, -98.2063, 20, 'America/Mexico_City'],
    ['queretaro', 'Querétaro', 'MX', 'QUE', 20.5888, -100.3899, 15, 'America/Mexico_City'],
    ['cancun', 'Cancún', 'MX', 'ROO', 21.1619, -86.8515, 20, 'America/Cancun'],
    ['leon', 'León', 'MX', 'GUA', 21.125, -101.686, 15, 'America/Mexico_City'],
    ['merida', 'Mérida', 'MX', 'YUC', 20.9674, -89.5926, 15, 'America/Merida'],
    ['playa-del-carmen', 'Playa del Carmen', 'MX', 'ROO', 20.6296, -87.0739, 12, 'America/Cancun'],
    ['tulum', 'Tulum', 'MX', 'ROO', 20.2114, -87.4654, 12, 'America/Cancun'],
    ['puerto-vallarta', 'Puerto Vallarta', 'MX', 'JAL', 20.6534, -105.2253, 15, 'America/Mexico_City'],
    ['los-cabos', 'Los Cabos', 'MX', 'BCS', 22.8905, -109.9167, 35, 'America/Mazatlan'],
  ],
  { enabledInOnboarding: false },
);

/**
 * The tier gives these cities a limited market and leaves them open to onboarding, but not
 * featured. An empty region becomes undefined; Rome is the one row with a region. The country code
 * also matters when names are matched: a trip to Paris with `FR` typed as its state is accepted
 * because it equals the country here.
 */
export const WORLD_FAN_CITIES = defineCities('global_fan_city', [
  ['london', 'London', 'GB', '', 51.5074, -0.1278, 30, 'Europe/London'],
  ['manchester', 'Manchester', 'GB', '', 53.4808, -2.2426, 15, 'Europe/London'],
  ['madrid', 'Madrid', 'ES', '', 40.4168, -3.7038, 20, 'Europe/Madrid'],
  ['barcelona', 'Barcelona', 'ES', '', 41.3874, 2.1686, 15, 'Europe/Madrid'],
  ['paris', 'Paris', 'FR', '', 48.8566, 2.3522, 20, 'Europe/Paris'],
  ['berlin', 'Berlin', 'DE', '', 52.52, 13.405, 22, 'Europe/Berlin'],
  ['amsterdam', 'Amsterdam', 'NL', '', 52.3676, 4.9041, 15, 'Europe/Amsterdam'],
  ['lisbon', 'Lisbon', 'PT', '', 38.7223, -9.1393, 15, 'Europe/Lisbon'],
  ['rome', 'Rome', 'IT', 'Lazio', 41.9028, 12.4964, 20, 'Europe/Rome'],
  ['milan', 'Milan', 'IT', '', 45.4642, 9.19, 15, 'Europe/Rome'],
  ['sao-paulo', 'São Paulo', 'BR', '', -23.5505, -46.6333, 35, 'America/Sao_Paulo'],
  ['rio-de-janeiro', 'Rio de Janeiro', 'BR', '', -22.9068, -43.1729, 30, 'America/Sao_Paulo'],
  ['buenos-aires', 'Buenos Aires', 'AR', '', -34.6037, -58.3816, 25, 'America/Argentina/Buenos_Aires'],
  ['bogota', 'Bogotá', 'CO', '', 4.711, -74.0721, 22, 'America/Bogota'],
  ['tokyo', 'Tokyo', 'JP', '', 35.6762, 139.6503, 35, 'Asia/Tokyo'],
  ['seoul', 'Seoul', 'KR', '', 37.5665, 126.978, 25, 'Asia/Seoul'],
]);

/**
 * Onboarding is off, but travel mode and the Ticketmaster sync stay on, as the tier sets them. The
 * Costa Rican San José has the country in its key because `san-jose` is already a child of the Bay
 * Area, and registry keys must be unique. Its label names the country too, while the override
 * keeps `city` as plain San José.
 */
export const WORLD_TRAVEL_CITIES = defineCities(
  'travel_city',
  [
    ['medellin', 'Medellín', 'CO', '', 6.2442, -75.5812, 15, 'America/Bogota'],
    ['lima', 'Lima', 'PE', '', -12.0464, -77.0428, 25, 'America/Lima'],
    ['santiago', 'Santiago', 'CL', '', -33.4489, -70.6693, 25, 'America/Santiago'],
    [
      'san-jose-costa-rica',
      'San José, Costa Rica',
      'CR',
      '',
      9.9281,
      -84.0907,
      15,
      'America/Costa_Rica',
      { city: 'San José' },
    ],
    ['panama-city', 'Panama City', 'PA', '', 8.9824, -79.5199, 15, 'America/Panama'],
    ['lagos', 'Lagos', 'NG', '', 6.5244, 3.3792, 30, 'Africa/Lagos'],
    ['cape-town', 'Cape Town', 'ZA', '', -33.9249, 18.4241, 25, 'Africa/Johannesburg'],
    ['casablanca', 'Casablanca', 'MA', '', 33.5731, -7.5898, 18, 'Africa/Casablanca'],
    ['dubai', 'Dubai', 'AE', '', 25.2048, 55.2708, 30, 'Asia/Dubai'],
    ['singapore', 'Singapore', 'SG', '', 1.3521, 103.8198, 22, 'Asia/Singapore'],
    ['sydney', 'Sydney', 'AU', '', -33.8688, 151.2093, 30, 'Australia/Sydney'],
    ['melbourne', 'Melbourne', 'AU', '', -37.8136, 144.9631, 30, 'Australia/Melbourne'],
  ],
  { enabledInOnboarding: false },
);
