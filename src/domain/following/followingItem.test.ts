/*
 * Checks that a portrait of a followed artist serves as the avatar only, while a venue's picture
 * may also stand in as the event picture.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { resolveFollowingItemImageUrl, toFollowingItem } from './followingItem';

const PORTRAIT = 'https://cdn.example/odessa.jpg';
const VENUE_PICTURE = 'https://cdn.example/lantern.jpg';
const ARTIST = {
  subjectType: 'artist',
  subjectKey: 'a1',
  displayName: 'Odessa',
  avatarUrl: PORTRAIT,
} as const;

test.each([
  ['a followed artist', [ARTIST], PORTRAIT, null],
  ['its venue', [], VENUE_PICTURE, VENUE_PICTURE],
])('an event listed under %s never shows a portrait as its picture', (_, follows, avatar, picture) => {
  // The same event is used in both cases, so the difference comes from the follows alone.
  const event = buildEvent({ creditedArtistIds: ['a1'], venue: { image: VENUE_PICTURE } });
  const item = toFollowingItem(event, follows);
  expect([item.sourceAvatar, resolveFollowingItemImageUrl(item)]).toEqual([avatar, picture]);
});
