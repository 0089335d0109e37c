import { formatEventLocation } from './shareLocation';
import { sanitizePublicLocationCopy } from './streetAddress';

test.each([
  ['Meet at 123 Main St, Hoboken', 'Meet at [address hidden], Hoboken'],
  ['Corner of 5 Points Bar on 2nd Ave', 'Corner of [address hidden]'],
  ['135 W 41st', '[address hidden]'],
  ['Top 5 Best Bars', 'Top 5 Best Bars'],
  ['Pier 40', 'Pier 40'],
])('the text %p is shared as %p', (text, shared) => {
  expect(sanitizePublicLocationCopy(text)).toBe(shared);
});

test.each([
  [{ venueName: 'Copper Room', neighborhood: 'Riverside', region: 'NY' }, 'Copper Room · Riverside, NY'],
  [{ neighborhood: 'Riverside', region: 'New York' }, 'Riverside'],
  [{ venueName: 'Copper Room – Brooklyn' }, 'Copper Room'],
  [
    { venueName: '45 Grand St', addressDisplay: '45 Grand St, Apt 4, Jersey City, NJ 07302' },
    '[address hidden] · Jersey City, NJ',
  ],
  [{ cityName: 'NYC / New Jersey', cityKey: 'nyc-new-jersey' }, 'New York, NY'],
  [{ cityName: 'NYC / New Jersey', cityKey: 'unheard-of' }, ''],
  [{ cityName: 'New York', region: 'NY' }, 'New York, NY'],
  [{ cityName: 'Hoboken' }, 'Hoboken, NJ'],
  [{ cityName: 'Hoboken, New York', cityKey: 'nyc-new-jersey' }, 'Hoboken, NJ'],
  [{ cityName: 'San José', cityKey: 'san-jose-costa-rica' }, 'San José'],
  [{ cityName: 'Arlington', cityKey: 'washington-dc' }, 'Arlington'],
  [{ cityName: 'Nearby', addressDisplay: '1 Elm St, Nearby, NJ' }, ''],
])('the place %j is shared as %p', (place, label) => {
  expect(formatEventLocation(place)).toBe(label);
});
