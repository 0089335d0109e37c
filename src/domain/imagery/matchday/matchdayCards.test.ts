/*
 * Checks that a card prefers a given address to a built-in picture, and that the built-in picture
 * depends on the match.
 */
import { resolveMatchdayCardImage } from './matchdayCards';

const match = { homeTeam: 'Mexico', awayTeam: 'South Africa' };

test('a match card shows the venue’s photo, or else the picture of its match', () => {
  const picture = resolveMatchdayCardImage({ ...match, matchId: 'wc2026-001' });
  expect(resolveMatchdayCardImage({ homeTeam: 'Atlantis' })).not.toEqual(picture);
  // The blank `imageUrl` must count as missing.
  expect(
    resolveMatchdayCardImage({ ...match, imageUrl: ' ', venueImageUrl: 'https://cdn.org/v.jpg' }),
  ).toEqual({
    remoteUrl: 'https://cdn.org/v.jpg',
    usesFallback: false,
  });
});
