/*
 * Checks which URLs count as scenes links and how repeated, blank or malformed values are reduced
 * to a destination.
 */
import { linkSettings } from '@config/links';

import { resolveSharedGlobeDestinationFromUrl } from './sharedGlobeLinks';

// The last link contains a broken percent sequence. `URLSearchParams` replaces it instead of
// throwing, so no valid key remains and the collection is empty.
test.each([
  [
    `${linkSettings.webOrigin}/u/maya/scenes/?cityKey=miami#x`,
    { city: { cityKey: 'miami', strictCityKey: true } },
  ],
  [
    'oravine:///scenes?cityKeys=toronto|BAD KEY|toronto&mode=tonight',
    { collection: { cityNames: ['Toronto'], tonight: true } },
  ],
  [
    'oravine:///scenes?cities=%20Oslo%20||Oslo|Lyon',
    { collection: { cityNames: ['Oslo', 'Lyon'], cityKeys: [] } },
  ],
  ['oravine:///scenes?cityKey=%E0%A4', { collection: { cityNames: [], tonight: false } }],
])('the link %s opens %j', (url, destination) => {
  expect(resolveSharedGlobeDestinationFromUrl(url)).toMatchObject(destination);
});

test('a link to another site is ignored', () => {
  expect(resolveSharedGlobeDestinationFromUrl(`${linkSettings.webOrigin}.evil.test/scenes`)).toBeNull();
});
