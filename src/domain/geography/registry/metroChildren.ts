/*
 * Lists the boroughs and towns that belong to a larger metro, grouped under the metro's city key.
 * The rows have the shape that `defineMetroChildren` takes, so they leave out the country and the
 * time zone, which a child inherits from its metro. They do carry a region, because a child can
 * lie in another state than its siblings, as Hoboken (NJ) and Brooklyn (NY) do.
 */
import type { MetroChildRow } from './cityRows';

/**
 * The type accepts any string as a key, so a mistyped metro still compiles, and a metro without an
 * entry, such as `chicago`, gives undefined at run time. A child's key shares one namespace with
 * the other cities in the registry. The regions also affect name matching: `findCityNamed` accepts
 * a metro for the state of any of its registered children.
 */
export const METRO_CHILD_ROWS: Record<string, readonly MetroChildRow[]> = {
  'nyc-new-jersey': [
    ['manhattan', 'Manhattan', 'NY', 40.7831, -73.9712, 10],
    ['brooklyn', 'Brooklyn', 'NY', 40.6782, -73.9442, 10],
    ['queens', 'Queens', 'NY', 40.7282, -73.7949, 14],
    ['bronx', 'Bronx', 'NY', 40.8448, -73.8648, 8],
    ['staten-island', 'Staten Island', 'NY', 40.5795, -74.1502, 10],
    ['jersey-city', 'Jersey City', 'NJ', 40.7178, -74.0431, 6],
    ['hoboken', 'Hoboken', 'NJ', 40.744, -74.0324, 2],
    ['newark', 'Newark', 'NJ', 40.7357, -74.1724, 7],
    ['union-city', 'Union City', 'NJ', 40.7795, -74.0238, 3],
    ['east-rutherford', 'East Rutherford', 'NJ', 40.834, -74.0971, 4],
  ],
  'bay-area': [
    ['san-francisco', 'San Francisco', 'CA', 37.7749, -122.4194, 9],
    ['oakland', 'Oakland', 'CA', 37.8044, -122.2712, 10],
    ['san-jose', 'San Jose', 'CA', 37.3382, -121.8863, 15],
    ['santa-clara', 'Santa Clara', 'CA', 37.3541, -121.9552, 7],
  ],
  'los-angeles': [
    ['inglewood', 'Inglewood', 'CA', 33.9617, -118.3531, 4],
    ['santa-monica', 'Santa Monica', 'CA', 34.0195, -118.4912, 4],
    ['long-beach', 'Long Beach', 'CA', 33.7701, -118.1937, 9],
    ['anaheim', 'Anaheim', 'CA', 33.8366, -117.9143, 10],
  ],
  miami: [
    ['miami-beach', 'Miami Beach', 'FL', 25.7907, -80.13, 7],
    ['miami-gardens', 'Miami Gardens', 'FL', 25.942, -80.2456, 5],
    ['fort-lauderdale', 'Fort Lauderdale', 'FL', 26.1224, -80.1373, 9],
  ],
  dallas: [
    ['arlington', 'Arlington', 'TX', 32.7357, -97.1081, 12],
    ['fort-worth', 'Fort Worth', 'TX', 32.7555, -97.3308, 18],
  ],
  boston: [['foxborough', 'Foxborough', 'MA', 42.0654, -71.2478, 5]],
  'san-diego': [
    ['chula-vista', 'Chula Vista', 'CA', 32.6401, -117.0842, 8],
    ['carlsbad', 'Carlsbad', 'CA', 33.1581, -117.3506, 8],
    ['oceanside', 'Oceanside', 'CA', 33.1959, -117.3795, 8],
    ['escondido', 'Escondido', 'CA', 33.1192, -117.0864, 8],
  ],
  'minneapolis-st-paul': [
    ['minneapolis', 'Minneapolis', 'MN', 44.9778, -93.265, 10],
    ['saint-paul', 'Saint Paul', 'MN', 44.9537, -93.09, 10],
  ],
  'mexico-city': [
    ['ecatepec', 'Ecatepec', 'MEX', 19.6018, -99.0507, 9],
    ['naucalpan', 'Naucalpan', 'MEX', 19.4785, -99.2396, 8],
    ['nezahualcoyotl', 'Nezahualcóyotl', 'MEX', 19.4006, -99.0148, 6],
  ],
  guadalajara: [
    ['zapopan', 'Zapopan', 'JAL', 20.7236, -103.3848, 10],
    ['tlaquepaque', 'Tlaquepaque', 'JAL', 20.6409, -103.2933, 7],
  ],
  monterrey: [
    ['san-pedro-garza-garcia', 'San Pedro Garza García', 'NLE', 25.6573, -100.4027, 6],
    ['san-nicolas', 'San Nicolás', 'NLE', 25.7417, -100.3022, 6],
    ['guadalupe', 'Guadalupe', 'NLE', 25.6775, -100.2597, 7],
  ],
};
