import { readLatLngTuple } from './mapCoordinates';

it.each([
  [[' 40.5 ', '-.74e2'], { lat: 40.5, lng: -74 }],
  [[-74.006, 40.7128], { lat: 40.7128, lng: -74.006 }],
  [['0x10', 20], null],
  [['', 20], null],
  [['91', '10'], null],
  [[1], null],
])('reads %j as %j', (tuple, position) => {
  expect(readLatLngTuple(tuple)).toEqual(position);
});
