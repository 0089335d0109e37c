import { parseCulinarySearchQuery } from './culinaryIntent';

test.each(['birria tacos', 'tacos birria', 'tacos de birria'])('"%s" asks for tacos with birria', (query) => {
  expect(parseCulinarySearchQuery(query)).toEqual({ intent: 'tacos', specialty: 'birria', festival: false });
});
