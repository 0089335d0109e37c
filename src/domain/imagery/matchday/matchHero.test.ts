import { worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';

import { readImageAddress } from '../imageSource';
import { getMatchHeroImage, resolveMatchHeroImageSource } from './matchHero';
import { resolveSoccerMatchCardImage } from './soccerCardImage';

const MATCH = { homeTeam: 'TBD', awayTeam: 'TBD', matchupLabel: 'A vs B', venueCity: 'Miami' };

test.each([
  [
    'its stored picture first',
    { id: 'wc2026-021', hero_image_url: ' https://art.example/own.jpg ' },
    'uri',
    'own',
  ],
  ['its generated picture', { match_id: ' wc2026-021 ' }, 'uri', 'matchday-match-wc2026-021'],
  ['its matchday card', { id: 'WC2026-104' }, 'localAsset', 'matchday-match-wc2026-104'],
  [
    'the picture of the same two teams, even if the other team is at home',
    { id: 'rematch', homeTeam: 'Portugal', awayTeam: 'Colombia' },
    'uri',
    'matchday-match-wc2026-069',
  ],
  ["a fallback if its picture isn't ready yet", { id: 'wc2026-001' }, 'localAsset', 'city-fan-zone'],
])('a match shows %s', (_rule, fields, kind, name) => {
  const hero = getMatchHeroImage({ ...MATCH, ...fields });
  expect(hero).toHaveProperty(kind);
  expect(hero.altText).toBe('A vs B watch party in Miami');
  expect(readImageAddress(resolveMatchHeroImageSource(hero))).toMatch(new RegExp(`/${name}\\.jpg$`));
});

test('no match shows a club, a concert, a meal or the fans of another team', () => {
  const shown = worldCupMatches2026.map((match) => {
    const address = readImageAddress(resolveMatchHeroImageSource(getMatchHeroImage(match))) ?? '';
    const team = /city-(argentina|colombia|england|france|germany|spain)/.exec(address)?.[1];
    return { address, isStranger: team !== undefined && !match.matchupLabel.toLowerCase().includes(team) };
  });
  expect(
    shown.filter(({ address, isStranger }) => isStranger || /food|club|concert|music/.test(address)),
  ).toEqual([]);
});

test("a ticket seller's picture replaces a match's fallback picture, but not its matchday card", () => {
  const url = 'https://s1.ticketm.net/match.jpg';
  const select = (match_id: string) =>
    resolveSoccerMatchCardImage({ sourcePayload: { match_id, ticketmasterEvent: { images: [{ url }] } } });
  expect(select('wc2026-001')).toEqual({ url, source: 'ticketmaster', isFallback: false });
  expect(select('wc2026-021')).toMatchObject({ url: null, source: 'team' });
});
