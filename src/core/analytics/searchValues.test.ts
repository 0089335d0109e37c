import { searchLengthBucket, searchSelectionKind } from './searchValues';

test('a length is reported only as its range', () => {
  expect([Number.NaN, 3, 4, 15, 16, 32].map(searchLengthBucket)).toEqual([
    '1-3',
    '1-3',
    '4-7',
    '8-15',
    '16-31',
    '32+',
  ]);
});

test('a kind that is not on the list is never reported, since it could be typed text', () => {
  expect(['venue', 'mapbox_place'].map(searchSelectionKind)).toEqual(['venue', 'map_place']);
  expect(searchSelectionKind('ana@example.com')).toBeFalsy();
});
