import { backendSettings } from '@config/backend';

import { EVENT_ARTWORK_PLACEHOLDER } from '../catalog/brandAssets';
import { detectEventSport } from '../eventSport';
import { readImageAddress } from '../imageSource';
import {
  type EventCardImageInput,
  resolveEventCardImageSource,
  selectEventCardImage,
} from './eventImageSources';

const photo = (name: string) => `https://photos.example/${name}.jpg`;

afterEach(() => jest.restoreAllMocks());

test.each<[string, EventCardImageInput, string]>([
  ["the event's own picture first", { imageUrl: photo('own'), venueImageUrl: photo('hall') }, 'own'],
  [
    "the artist's picture instead of a logo",
    { imageUrl: photo('app-icon'), sourcePayload: { artist_image_url: photo('singer') } },
    'singer',
  ],
  [
    'no picture of another sport',
    { title: 'NBA Finals', imageUrl: photo('soccer'), venueImageUrl: photo('hall') },
    'hall',
  ],
  [
    'no picture of a rooftop for a concert',
    { category: 'music', venueImageUrl: photo('rooftop'), placeImageUrl: photo('hall') },
    'hall',
  ],
  ["the match's card", { sourcePayload: { match_id: ' WC2026-104 ' } }, 'matchday-match-wc2026-104'],
  ['the card of a single team', { title: 'Mexico fans', isWorldCup: true }, 'matchday-team-mx'],
  ['a built-in picture if no team is known', { isWorldCup: true }, 'venue-fan-zone-plaza'],
  [
    'the default picture if the one picked by hash doesn’t suit a match',
    { title: 'Argentina fans', isWorldCup: true },
    'city-fans',
  ],
])('a card shows %s', (_rule, card, name) => {
  expect(readImageAddress(resolveEventCardImageSource(card))).toMatch(new RegExp(`/${name}\\.jpg$`));
});

test('without a picture, or with a forced fallback, no remote address is used', () => {
  const card = { imageUrl: photo('own'), sourcePayload: { image_url: photo('own') } };
  expect(resolveEventCardImageSource({ title: 'Book swap' })).toBe(EVENT_ARTWORK_PLACEHOLDER);
  expect(resolveEventCardImageSource(card, { forceFallback: true })).toBe(EVENT_ARTWORK_PLACEHOLDER);
  expect(selectEventCardImage(card, { forceFallback: true }).url).toBeNull();
});

test('a picture on localhost is used only if it comes from the configured backend', () => {
  jest.replaceProperty(backendSettings, 'url', 'http://localhost:5432');
  const sourceAt = (origin: string) =>
    resolveEventCardImageSource(
      { imageUrl: `${origin}/storage/v1/object/public/a.jpg` },
      { displaySize: 'thumb' },
    );

  expect(sourceAt('http://localhost:5432')).toEqual({
    uri: 'http://localhost:5432/storage/v1/render/image/public/a.jpg?width=400&resize=contain',
  });
  expect(sourceAt('http://localhost:54321')).toBe(EVENT_ARTWORK_PLACEHOLDER);
});

test.each([
  ['Jazz night', undefined],
  ['Live jazz @ the pier', undefined],
  ['As seen on stage', undefined],
  ['Utah Jazz at home', 'basketball'],
  ['Heat vs Magic', 'basketball'],
  ['Eagles watch party', 'football'],
  ['Red Bulls vs Galaxy', 'soccer'],
])('an event called "%s" is about the sport %s', (title, sport) => {
  expect(detectEventSport({ title })).toBe(sport);
});
