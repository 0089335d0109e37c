/*
 * Creates watch parties for the current sample games and for the Super Bowl. Game parties take
 * their teams and times from listSampleGames and are linked to their games in a separate table,
 * while the Super Bowl parties carry the match id in their payload. Both kinds share partyColumns,
 * which turns a place and a starting time into the common event columns.
 */
import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import { HOUR_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import { PRO_LEAGUES } from '@/domain/sports/catalogs/proLeagues';
import { getProTeamById } from '@/domain/sports/catalogs/proTeams';
import { SUPER_BOWL_LXI_MATCH } from '@/domain/sports/majorEvents/tournamentFixtures';
import type { SportsInterestId } from '@/domain/sports/preferences/sportInterests';

import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId } from './runner/sampleIds';
import { storeEvents } from './runner/storeEvents';
import { listSampleGames } from './sports';
import { coverUrl } from './world/pictures';
import { cycle, findPlace, placeColumns, type SamplePlace } from './world/sampleWorld';

const CITIES = ['nyc-new-jersey', 'miami'];
const GAMES_PER_CITY = 3;
/**
 * "{team}" is replaced by the home team's label. The replacement handles only the first
 * occurrence, so a text may contain it once.
 */
const PARTY_TEXTS = [
  'The whole game on every screen, with the sound on.',
  'Come in any colors. {team} fans have the long table, everybody else has the bar.',
  'Wings by the bucket, and a free round of fries whenever {team} take the lead.',
  'We open half an hour before the start, and the good stools go first.',
];
const SUPER_BOWL_TEXTS = [
  'Wings, a halftime show on the big screen and a seat for everyone who comes early.',
  'Two screens, one squares pool and a pot of chili that has been on since the morning.',
  'We turn the lights down for halftime and the kitchen up for everything else.',
];

/**
 * Sports without an entry fall back to the general sports bar picture.
 */
const PARTY_THEMES: Partial<Record<SportsInterestId, ArtworkTheme>> = {
  american_football: 'footballParty',
  baseball: 'baseballParty',
  basketball: 'basketballParty',
  hockey: 'hockeyParty',
};

/**
 * Doors open half an hour before the given start and the party ends four hours after it: a game at
 * 19:00 gives 18:30 to 23:00. Callers spread these columns first and can then override single
 * ones.
 */
export function partyColumns(place: SamplePlace, startMs: number) {
  return {
    ...placeColumns(place),
    event_category: 'watch_party',
    vibe_tags: ['watch_party', 'sports_fan'],
    starts_at: toIso(startMs - HOUR_MS / 2),
    ends_at: toIso(startMs + 4 * HOUR_MS),
    ticket_required: false,
    ticket_price_text: 'Free',
    feature_tags: ['free'],
  };
}

/**
 * Ids belong to a numbered slot in a city, not to a game. The same slot therefore shows different
 * games over time, and both the event row and its link have to follow.
 */
async function loadGameParties(context: SampleContext): Promise<void> {
  const games = listSampleGames(context.now).filter(
    ({ status }) => status === 'scheduled' || status === 'live',
  );
  const parties = CITIES.flatMap((cityKey) => {
    // Live games are shown in both cities, whatever their own city, and are not limited in number.
    // Scheduled games appear only in their own city, at most three. With one live game and five
    // local ones, a city gets four parties, the live one first.
    const nationalGames = games.filter((game) => game.status === 'live');
    const localGames = games.filter((game) => game.cityKey === cityKey && game.status === 'scheduled');
    return [...nationalGames, ...localGames.slice(0, GAMES_PER_CITY)].map((game, index) => ({
      game,
      id: sampleId(`game-party:${cityKey}:${index}`),
      place: findPlace(cityKey, 'sportsBar', index),
    }));
  });

  // Replace all columns ("all"), because each party shows another game every day.
  await storeEvents(
    context,
    await Promise.all(
      parties.map(async ({ id, game, place }, index) => {
        // The order away, home must match the destructuring, because the title reads "away at
        // home".
        const [away, home] = [game.awayTeamId, game.homeTeamId].map((team) => getProTeamById(team));
        return {
          ...partyColumns(place, Date.parse(game.startsAt)),
          id,
          title: `${away?.label} at ${home?.label} Watch Party`,
          description: cycle(PARTY_TEXTS, index).replace('{team}', home?.label ?? 'the home team'),
          image_url: await coverUrl(
            context,
            PARTY_THEMES[PRO_LEAGUES[game.leagueKey].sport] ?? 'sportsBar',
            index,
          ),
        };
      }),
    ),
    'all',
  );
  // Remove the old links before adding the new ones. The key contains the game, so an upsert alone
  // would leave a party linked to its previous game as well.
  await context.sql('delete from public.sports_game_activity_links where activity_id = any($1)', [
    parties.map(({ id }) => id),
  ]);
  await context.upsert(
    'sports_game_activity_links',
    parties.map(({ id, game }) => ({ activity_id: id, sports_game_id: game.id })),
    { key: ['sports_game_id', 'activity_type', 'activity_id'] },
  );
}

/**
 * Unlike the game parties, these ids are built from the city, so every city keeps one party for
 * the match. The three descriptions are paired with the cities by position, so another city also
 * needs another text.
 */
async function loadSuperBowlParties(context: SampleContext): Promise<void> {
  const kickoff = Date.parse(SUPER_BOWL_LXI_MATCH.kickoffIso ?? '');
  const places = ['nyc-new-jersey', 'miami', 'los-angeles'].map((cityKey) => findPlace(cityKey, 'sportsBar'));
  const parties = await Promise.all(
    places.map(async (place, index) => ({
      ...partyColumns(place, kickoff),
      id: sampleId(`super-bowl-party:${place.city.cityKey}`),
      title: `Super Bowl LXI at ${place.name}`,
      description: SUPER_BOWL_TEXTS[index],
      image_url: await coverUrl(context, 'footballParty', index + 3),
      source_payload: { match_id: SUPER_BOWL_LXI_MATCH.id },
    })),
  );
  // The tailgate passes a start four hours before kickoff, so it opens 4.5 hours before the match
  // and ends exactly at kickoff. The category after the spread replaces "watch_party" with
  // "community".
  const tailgate = findPlace('los-angeles', 'park');
  await context.upsert('watch_events', [
    ...parties,
    {
      ...partyColumns(tailgate, kickoff - 4 * HOUR_MS),
      id: sampleId('super-bowl-tailgate'),
      title: 'Big Game Tailgate in the Park',
      description: 'Bring a grill or a side. We walk over to the screens together.',
      event_category: 'community',
      image_url: await coverUrl(context, 'park', 2),
      source_payload: {},
    },
  ]);
}

export const loadSportsParties: SampleStep = async (context) => {
  await loadGameParties(context);
  await loadSuperBowlParties(context);
};
