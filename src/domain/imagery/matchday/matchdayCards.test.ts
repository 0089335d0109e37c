import { resolveMatchdayCardImage } from './matchdayCards';

const match = { homeTeam: 'Mexico', awayTeam: 'South Africa' };

test('a match has its own picture, unless the card has a photo', () => {
  const picture = resolveMatchdayCardImage({ ...match, matchId: 'wc2026-001' });
  expect(resolveMatchdayCardImage({ homeTeam: 'Atlantis' })).not.toEqual(picture);
  expect(
    resolveMatchdayCardImage({ ...match, imageUrl: ' ', venueImageUrl: 'https://cdn.org/v.jpg' }),
  ).toEqual({
    remoteUrl: 'https://cdn.org/v.jpg',
    usesFallback: false,
  });
});
