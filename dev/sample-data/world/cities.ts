/**
 * Describes the thirteen sample cities as plain data from which places, addresses and event
 * formats are derived. A district is a tuple read by position, latitude before longitude, and the
 * optional last entry is set only for the New York area. Loaders walk through streets and
 * districts by index and start again at the end, so the order and length of these lists decide
 * where things land.
 */
export type District = readonly [name: string, lat: number, lng: number, boroughKey?: string];

/**
 * Streets and districts are cycled separately, so their lengths need not match. In Miami, site 7
 * of the watch spots combines the fourth street with the first district: "159 Coral Way" in
 * Wynwood.
 */
export interface SampleCity {
  /**
   * The same key groups the members in cast.ts and is part of the text behind the watch spot and
   * moment ids, so a change must be made in all those places and produces different id texts.
   */
  key: string;
  eventCount: number;
  /**
   * Leaving this out counts as no beach. With it, listEventFormats appends beach parties as an
   * eighteenth format after the seventeen that every city has.
   */
  hasBeach?: boolean;
  /**
   * The tuple type requires at least one entry, so an empty list, which would leave nothing to
   * cycle through, doesn't compile.
   */
  streets: readonly [string, ...string[]];
  districts: readonly [District, ...District[]];
}

/**
 * Only six of these cities have members, and video moments are made just for those six. The
 * backend test runs once for each entry here and expects at least one listed place, so a new city
 * also needs places.
 */
export const SAMPLE_CITIES: readonly SampleCity[] = [
  {
    key: 'nyc-new-jersey',
    eventCount: 230,
    streets: ['Grand St', 'Broadway', 'Union Ave', 'Park Pl', 'Franklin St'],
    districts: [
      ['Lower East Side', 40.7185, -73.9875, 'manhattan'],
      ['Williamsburg', 40.7121, -73.9541, 'brooklyn'],
      ['West Village', 40.7338, -74.0016, 'manhattan'],
      ['Bushwick', 40.6998, -73.9231, 'brooklyn'],
      ['Harlem', 40.8116, -73.9465, 'manhattan'],
      ['Astoria', 40.7644, -73.9205, 'queens'],
      ['East Village', 40.7275, -73.9845, 'manhattan'],
      ['Park Slope', 40.672, -73.9784, 'brooklyn'],
      ['Hell’s Kitchen', 40.7628, -73.9888, 'manhattan'],
      ['Mott Haven', 40.8121, -73.9209, 'bronx'],
      ['Journal Square', 40.7327, -74.0631, 'jersey-city'],
    ],
  },
  {
    key: 'miami',
    eventCount: 215,
    hasBeach: true,
    streets: ['NW 2nd Ave', 'Flagler St', 'NE 40th St', 'Coral Way'],
    districts: [
      ['Wynwood', 25.8022, -80.1999],
      ['Brickell', 25.7622, -80.1989],
      ['Little Havana', 25.7675, -80.2196],
      ['Design District', 25.8135, -80.1945],
      ['Coconut Grove', 25.7335, -80.2445],
      ['Little River', 25.8385, -80.1965],
      ['Coral Gables', 25.7495, -80.2595],
    ],
  },
  {
    key: 'los-angeles',
    eventCount: 44,
    hasBeach: true,
    streets: ['Sunset Blvd', 'Mateo St', 'Glendale Blvd'],
    districts: [
      ['Silver Lake', 34.0869, -118.2702],
      ['Echo Park', 34.0782, -118.2606],
      ['Arts District', 34.0415, -118.2355],
    ],
  },
  {
    key: 'mexico-city',
    eventCount: 44,
    streets: ['Calle Colima', 'Av. Ámsterdam', 'Calle Durango'],
    districts: [
      ['Roma Norte', 19.4181, -99.1634],
      ['Condesa', 19.4116, -99.1733],
      ['Polanco', 19.4336, -99.1909],
      ['Coyoacán', 19.3467, -99.1617],
    ],
  },
  {
    key: 'toronto',
    eventCount: 44,
    streets: ['Queen St W', 'Dundas St', 'Augusta Ave'],
    districts: [
      ['Kensington Market', 43.6545, -79.4005],
      ['Ossington', 43.6485, -79.4205],
      ['Leslieville', 43.6635, -79.3335],
    ],
  },
  {
    key: 'chicago',
    eventCount: 30,
    streets: ['Milwaukee Ave', 'Clark St'],
    districts: [
      ['Wicker Park', 41.9088, -87.6796],
      ['Wrigleyville', 41.9484, -87.6583],
      ['Pilsen', 41.8565, -87.6605],
    ],
  },
  {
    key: 'atlanta',
    eventCount: 22,
    streets: ['Edgewood Ave', 'Highland Ave'],
    districts: [
      ['Old Fourth Ward', 33.7635, -84.3715],
      ['Buckhead', 33.8395, -84.3799],
    ],
  },
  {
    key: 'dallas',
    eventCount: 22,
    streets: ['Elm St', 'Bishop Ave'],
    districts: [
      ['Deep Ellum', 32.7843, -96.7806],
      ['Bishop Arts', 32.7485, -96.8285],
    ],
  },
  {
    key: 'seattle',
    eventCount: 22,
    streets: ['Pine St', 'Market St'],
    districts: [
      ['Capitol Hill', 47.6175, -122.3175],
      ['Ballard', 47.6717, -122.3827],
    ],
  },
  {
    key: 'philadelphia',
    eventCount: 22,
    streets: ['Frankford Ave', 'Walnut St'],
    districts: [
      ['Fishtown', 39.9737, -75.1345],
      ['Rittenhouse', 39.9495, -75.1715],
    ],
  },
  {
    key: 'vancouver',
    eventCount: 22,
    hasBeach: true,
    streets: ['Water St', 'Main St'],
    districts: [
      ['Gastown', 49.2798, -123.1087],
      ['Mount Pleasant', 49.2605, -123.1015],
    ],
  },
  {
    key: 'guadalajara',
    eventCount: 22,
    streets: ['Av. Chapultepec', 'Calle Libertad'],
    districts: [
      ['Americana', 20.6735, -103.3665],
      ['Providencia', 20.6985, -103.3865],
    ],
  },
  {
    key: 'london',
    eventCount: 22,
    streets: ['Rye Lane', 'Kingsland Rd'],
    districts: [
      ['Peckham', 51.4742, -0.0691],
      ['Dalston', 51.5462, -0.075],
    ],
  },
];
