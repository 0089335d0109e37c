import { parseCulinarySearchQuery } from './culinaryIntent';

test.each([
  ['tacos birria', 'birria'],
  ['tacos de birria', 'birria'],
  ['tacos', null],
])('"%s" asks for tacos, with the dish %s', (query, specialty) => {
  expect(parseCulinarySearchQuery(query)).toEqual({ intent: 'tacos', specialty, festival: false });
});
