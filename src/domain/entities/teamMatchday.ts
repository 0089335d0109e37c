import { foldWords } from '@/core/text/fold';
import { containsAnyWholePhrase, containsWholePhrase } from '@/core/text/words';
import { parseInstant } from '@/core/time/instants';
import { groupBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { LOCAL_PRO_TEAM_KEY_PREFIX } from '@/domain/sports/catalogs/localProTeams';
import { getProTeamById, type LocalProTeam } from '@/domain/sports/catalogs/proTeams';
import { isMatchdaySportEventWithinMainFeed } from '@/domain/sports/matchdayEvents';
import type { ProGame } from '@/domain/sports/schedule/generateProGames';
import { GENERATED_PRO_TEAM_GAMES } from '@/domain/sports/schedule/proGames';

/** A game as one of its teams sees it. */
export type TeamFixture = Pick<
  ProGame,
  'id' | 'startsAt' | 'status' | 'homeScore' | 'awayScore' | 'venueName' | 'cityName' | 'broadcastNetworks'
> & { opponentName: string; homeTeamName: string; awayTeamName: string; isHome: boolean };

export type LocalProTeamMatchdayProfile = {
  team: LocalProTeam;
  /** The soonest first. */
  upcoming: TeamFixture[];
  /** The latest first. */
  past: TeamFixture[];
};

let gamesByTeam: Map<string, { game: ProGame }[]> | undefined;

/** Worked out once, when the first team is looked at. */
function gamesOf(teamId: string): ProGame[] {
  gamesByTeam ??= groupBy(
    GENERATED_PRO_TEAM_GAMES.flatMap((game) => [
      { teamId: game.homeTeamId, game },
      { teamId: game.awayTeamId, game },
    ]),
    (side) => side.teamId,
  );
  return (gamesByTeam.get(teamId) ?? []).map(({ game }) => game);
}

function toFixture(game: ProGame, teamId: string): TeamFixture[] {
  const [home, away] = [getProTeamById(game.homeTeamId), getProTeamById(game.awayTeamId)];
  if (!home || !away) return [];
  const isHome = home.id === teamId;
  return [
    {
      ...game,
      isHome,
      opponentName: (isHome ? away : home).label,
      homeTeamName: home.label,
      awayTeamName: away.label,
    },
  ];
}

/** Null for a team that is not one of the built-in professional ones. A game under way is in neither list. */
export function buildLocalProTeamMatchdayProfile(
  entityId: string,
  nowMs = Date.now(),
): LocalProTeamMatchdayProfile | null {
  if (!entityId.startsWith(LOCAL_PRO_TEAM_KEY_PREFIX)) return null;
  const team = getProTeamById(entityId.slice(LOCAL_PRO_TEAM_KEY_PREFIX.length));
  if (!team) return null;

  const fixtures = gamesOf(team.id)
    .flatMap((game) => toFixture(game, team.id))
    .sort((a, b) => a.startsAt.localeCompare(b.startsAt));
  const isAhead = ({ startsAt }: TeamFixture) => (parseInstant(startsAt) ?? NaN) >= nowMs;
  const isBehind = ({ startsAt }: TeamFixture) => (parseInstant(startsAt) ?? NaN) < nowMs;
  return {
    team,
    upcoming: fixtures.filter((fixture) => fixture.status !== 'final' && isAhead(fixture)),
    past: fixtures.filter((fixture) => fixture.status === 'final' && isBehind(fixture)).reverse(),
  };
}

const OTHER_CATEGORIES = ['music', 'art', 'nightlife'];
const WATCH_PHRASES = ['watch party', 'fan zone', 'tailgate', 'sports bar', 'viewing party'];
const SHORTEST_NICKNAME = 4;

/** The events at which a team's fans watch it together. */
export function filterLocalTeamWatchContexts(
  events: readonly DiscoveryEvent[],
  team: Pick<LocalProTeam, 'label'>,
  now = new Date(),
): DiscoveryEvent[] {
  const phrase = foldWords(team.label);
  const nickname = phrase.split(' ').at(-1) ?? '';
  return events.filter((event) => {
    const text = foldWords([event.title, event.description, ...event.tags].join(' '));
    const namesTeam =
      text.includes(phrase) || (nickname.length >= SHORTEST_NICKNAME && containsWholePhrase(text, nickname));
    return (
      namesTeam &&
      !OTHER_CATEGORIES.includes(event.category ?? '') &&
      (event.category === 'watch_party' || containsAnyWholePhrase(text, WATCH_PHRASES)) &&
      isMatchdaySportEventWithinMainFeed(event, now)
    );
  });
}
