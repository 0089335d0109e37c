/*
 * Checks which picture a backend row gets when its own, its payload's and the venue's compete. The
 * rows come from a fixture, and each case changes only the columns it is about.
 */
import { buildEventRow } from '@dev/testing/fixtures/events';

import { selectEventImageFromBackendRow } from './rowImage';

const OWN = 'https://img.example/own.jpg';
const VENUE = 'https://img.example/venue.jpg';
const SELLER = 'https://s1.ticketm.net/a.jpg';
const sellerImages = (...images: object[]) => ({ source_payload: { ticketmasterEvent: { images } } });

// Each case has a name, the changed columns and the expected address. The venue's picture is
// offered every time, so `VENUE` means that the row's own pictures were refused, and `OWN` or
// `SELLER` means that one of them was preferred.
test.each([
  ['its own picture, with an https address', { image_url: 'http://img.example/own.jpg' }, OWN],
  ["the venue's picture instead of a logo", { image_url: 'https://img.example/brand/logo.png' }, VENUE],
  [
    "the venue's picture instead of a ticket seller's, if the listing isn't the seller's own",
    { image_url: SELLER },
    VENUE,
  ],
  [
    "a seller's picture for the seller's own listing",
    { image_url: SELLER, source_name: 'Ticketmaster' },
    SELLER,
  ],
  [
    'no fallback picture, even if the payload contains it too',
    { image_url: OWN, image_is_fallback: true, source_payload: { image_url: OWN } },
    VENUE,
  ],
  [
    'a 16:9 picture before a wider one',
    sellerImages({ url: OWN, width: 2048 }, { url: SELLER, ratio: '16_9' }),
    SELLER,
  ],
  ["the venue's picture before a seller's generic one", sellerImages({ url: SELLER, fallback: true }), VENUE],
])('a row shows %s', (_name, columns, url) => {
  expect(selectEventImageFromBackendRow(buildEventRow(columns), { image_url: VENUE }).url).toBe(url);
});

// Relies on the fixture's unchanged row counting as a concert. The place offers nothing but the
// rooftop, so a fallback without an address must remain.
test('a concert never shows a rooftop view', () => {
  const place = { image_url: 'https://img.example/rooftop.jpg' };
  expect(selectEventImageFromBackendRow(buildEventRow(), place)).toMatchObject({
    url: null,
    isFallback: true,
  });
});

// The file name alone gives a picture away here. `nhlfinals.jpg` must be refused although the
// league's name is joined to another word, while a name that says nothing is accepted.
test.each([
  ['Wine Tasting', 'soccer.jpg', false],
  ['Knicks Game', 'nfl-stadium.jpg', false],
  ['Knicks Game', 'nhlfinals.jpg', false],
  ['Knicks Game', 'dj-set.jpg', false],
  ['Knicks Game', '9c0f1e2a.jpg', true],
])('an event called %p may show the picture %s: %p', (title, file, isShown) => {
  const row = buildEventRow({ title, image_url: `https://img.example/${file}` });
  // No place is passed, so a refused picture leaves no address.
  expect(selectEventImageFromBackendRow(row).url !== null).toBe(isShown);
});
