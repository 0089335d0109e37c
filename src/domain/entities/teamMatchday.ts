/*
 * Turns a team's games into matchday lists and picks out local events where fans can watch that
 * team. An entity id is first resolved to a team. That team's games, from the bundled schedule or
 * another source the caller chooses, then become fixtures seen from the team's side and are split
 * into upcoming and past. Filtering events is a separate path that needs just the team's label and
 * compares it with each event's text. The current time is a parameter in both paths, so results
 * can be reproduced.
 */
import { foldWords } from '@/core/text/fold';
import { containsAnyWholePhrase, containsWholePhrase } from '@/core/text/words';
import { currentDate, currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { LOCAL_PRO_TEAM_KEY_PREFIX } from '@/domain/sports/catalogs/localProTeams';
import { getProTeamById, type LocalProTeam } from '@/domain/sports/catalogs/proTeams';
import type { SportsGameDetail } from '@/domain/sports/games/sportsGame';
import { isMatchdaySportEventWithinMainFeed } from '@/domain/sports/matchdayEvents';
import { GENERATED_PRO_TEAM_GAMES } from '@/domain/sports/schedule/proGames';

type TeamGame = Pick<
  SportsGameDetail,
  | 'id'
  | 'startsAt'
  | 'startTimeTbd'
  | 'status'
  | 'home'
  | 'away'
  | 'homeScore'
  | 'awayScore'
  | 'venueName'
  | 'cityName'
  | 'broadcastNetworks'
>;

export type TeamFixture = Omit<TeamGame, 'home' | 'away'> & {
  opponentName: string;
  homeTeamName: string;
  awayTeamName: string;
  isHome: boolean;
};

export type LocalProTeamMatchdayProfile = {
  team: LocalProTeam;
  /** Current and later games, soonest first. */
  upcoming: TeamFixture[];
  /** The latest first. */
  past: TeamFixture[];
};

export function resolveMatchdayTeam(entityId: string): LocalProTeam | null {
  if (!entityId.startsWith(LOCAL_PRO_TEAM_KEY_PREFIX)) return null;
  // A key with the right prefix but an id that isn't in the catalog also gives null.
  return getProTeamById(entityId.slice(LOCAL_PRO_TEAM_KEY_PREFIX.length)) ?? null;
}

/** The built-in schedule, used if the backend's schedule can't be loaded. It lacks changes and recent results. */
export function listBundledTeamGames(teamId: string): TeamGame[] {
  return GENERATED_PRO_TEAM_GAMES.flatMap((game) => {
    if (game.homeTeamId !== teamId && game.awayTeamId !== teamId) return [];
    const [home, away] = [getProTeamById(game.homeTeamId), getProTeamById(game.awayTeamId)];
    // Both names are needed for a fixture, so a game with a team that isn't in the catalog is
    // dropped. In `flatMap`, an empty array adds nothing.
    if (!home || !away) return [];
    const { homeScore = null, awayScore = null } = game;
    const toSide = ({ id, label, abbreviation }: LocalProTeam) => ({ id, name: label, abbreviation });
    return { ...game, startTimeTbd: false, home: toSide(home), away: toSide(away), homeScore, awayScore };
  });
}

function toFixture({ home, away, ...game }: TeamGame, teamId: string): TeamFixture {
  // A team that isn't the home side is taken to be the away side, so the game must involve
  // `teamId`.
  const isHome = home.id === teamId;
  const opponentName = (isHome ? away : home).name;
  return { ...game, isHome, opponentName, homeTeamName: home.name, awayTeamName: away.name };
}

/** Leaves out cancelled games, and games that should have started but aren't marked as live or final. */
export function buildLocalProTeamMatchdayProfile(
  team: LocalProTeam,
  games: readonly TeamGame[],
  nowMs = currentTime(),
): LocalProTeamMatchdayProfile {
  // NaN marks a start that can't be parsed. Those fixtures must go before the sort, because a
  // comparison that returns NaN has no reliable order.
  const startOf = ({ startsAt }: TeamFixture) => parseInstant(startsAt) ?? NaN;
  const fixtures = games
    .map((game) => toFixture(game, team.id))
    .filter((fixture) => !Number.isNaN(startOf(fixture)))
    .sort((a, b) => startOf(a) - startOf(b));
  // A final game never counts as upcoming, even if its listed start is still ahead.
  const isOver = ({ status }: TeamFixture) => status === 'final' || status === 'cancelled';
  return {
    team,
    upcoming: fixtures.filter(
      (fixture) => fixture.status === 'live' || (!isOver(fixture) && startOf(fixture) >= nowMs),
    ),
    past: fixtures.filter((fixture) => fixture.status === 'final' && startOf(fixture) < nowMs).reverse(),
  };
}

const OTHER_CATEGORIES = ['music', 'art', 'nightlife'];
const WATCH_PHRASES = ['watch party', 'fan zone', 'tailgate', 'sports bar', 'viewing party'];
/**
 * A shorter last word matches too much by chance. For a label ending in "Sox", with three letters,
 * the text must contain the full label.
 */
const SHORTEST_NICKNAME = 4;

export function filterLocalTeamWatchContexts(
  events: readonly DiscoveryEvent[],
  team: Pick<LocalProTeam, 'label'>,
  now = currentDate(),
): DiscoveryEvent[] {
  const phrase = foldWords(team.label);
  const nickname = phrase.split(' ').at(-1) ?? '';
  return events.filter((event) => {
    const text = foldWords([event.title, event.description, ...event.tags].join(' '));
    const namesTeam =
      text.includes(phrase) || (nickname.length >= SHORTEST_NICKNAME && containsWholePhrase(text, nickname));
    // An event without a category passes the exclusion, but then needs one of the watch phrases.
    // The category `watch_party` is proof enough without a phrase.
    return (
      namesTeam &&
      !OTHER_CATEGORIES.includes(event.category ?? '') &&
      (event.category === 'watch_party' || containsAnyWholePhrase(text, WATCH_PHRASES)) &&
      isMatchdaySportEventWithinMainFeed(event, now)
    );
  });
}
