import { ARRIVAL_COOLDOWN_MS, resolveArrivalSuggestion } from './arrivalSuggestion';

const IN_MIAMI = { latitude: 25.77, longitude: -80.19, accuracyMeters: 30 };
const ARRIVED = {
  homeKey: 'nyc-new-jersey',
  browsingKey: 'brooklyn',
  coordinates: IN_MIAMI,
  permissionGranted: true,
  fresh: true,
  travelConfigured: false,
  exploringElsewhere: false,
  explicitExploration: false,
  now: ARRIVAL_COOLDOWN_MS,
};
const MIAMI = { cityKey: 'miami', name: 'Miami' };

test.each([
  ['an arrival', {}, MIAMI],
  ['a dismissal one day ago', { dismissals: [{ cityKey: 'miami', at: 0 }] }, MIAMI],
  ['a newer dismissal', { dismissals: [{ cityKey: 'miami', at: 1 }] }, null],
  ['a trip', { travelConfigured: true }, null],
  ['an old position', { fresh: false }, null],
  ['an inaccurate position', { coordinates: { ...IN_MIAMI, accuracyMeters: 10_001 } }, null],
  ['a position at sea', { coordinates: { ...IN_MIAMI, longitude: -79 } }, null],
  ['exploring from home', { homeKey: 'miami', explicitExploration: true }, { ...MIAMI, returnHome: true }],
])('for %s (%j), the suggested city is %j', (_name, change, expected) => {
  expect(resolveArrivalSuggestion({ ...ARRIVED, ...change })).toEqual(expected);
});
