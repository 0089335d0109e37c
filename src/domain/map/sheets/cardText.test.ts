import { resolveMapPlaceLocationLine } from './cardText';

it.each([
  ['1 Main St, Dumbo, Brooklyn, NY 11201', 'Brooklyn · New York'],
  ['Harlem, Manhattan', 'Harlem · New York'],
  ['12 Main St, NY', 'New York'],
  ['1 Main St, NY 10001, USA', 'New York'],
  ['1 Main St, new york', 'new york'],
  [null, 'New York'],
])('shows the address "%s" as "%s"', (addressDisplay, line) => {
  expect(resolveMapPlaceLocationLine({ addressDisplay, cityName: 'New York' })).toBe(line);
});
