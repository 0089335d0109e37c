import { resolveMatchdayCardImage, resolveMatchdayCardImageForMatchSummary } from './matchdayCards';

const match = { homeTeam: 'Mexico', awayTeam: 'South Africa' };

test('a match has one picture wherever it is drawn, unless the card brings a photo', () => {
  const fromSummary = resolveMatchdayCardImageForMatchSummary({ ...match, id: 'wc2026-001' });
  expect(resolveMatchdayCardImage({ ...match, matchId: 'wc2026-001' })).toEqual(fromSummary);
  expect(resolveMatchdayCardImage({ homeTeam: 'Atlantis' })).not.toEqual(fromSummary);
  expect(
    resolveMatchdayCardImage({ ...match, imageUrl: ' ', venueImageUrl: 'https://cdn.org/v.jpg' }),
  ).toEqual({
    remoteUrl: 'https://cdn.org/v.jpg',
    usesFallback: false,
  });
});
