/*
 * Lists today's games of the bundled pro leagues, with local games first, then favorites, then by
 * start. Games are cut to the local day, given team names, checked and marked by
 * toTodaySportsEvent, and then sorted. Two places count as local to each other if they resolve to
 * the same metro area.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { startOfDay } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { parseInstant, toIso, type Instant } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import { getMetroQueryCityKeys, resolveLocalArea } from '@/domain/geography/markets/localAreas';

import { PRO_LEAGUES, type ProLeagueKey } from '../catalogs/proLeagues';
import { getProTeamById } from '../catalogs/proTeams';
import type { SportsInterestId } from '../preferences/sportInterests';
import { GENERATED_PRO_TEAM_GAMES } from './proGames';

export interface TodayGameFields {
  id: string;
  leagueKey: string;
  homeTeamId: string;
  awayTeamId: string;
  homeTeam: string;
  awayTeam: string;
  startsAt: string;
  /** True if the time in `startsAt` is only a placeholder. */
  startTimeTbd?: boolean;
  status: string;
  venueName?: string;
  cityName?: string;
  cityKey?: string;
}

/**
 * Here the league is known to be in the catalog, which the plain fields don't promise.
 */
export interface TodaySportsEvent extends TodayGameFields {
  leagueKey: ProLeagueKey;
  sportId: SportsInterestId;
  isFavorite: boolean;
}

/** City keys are inserted into a query filter unescaped, so they must not contain its special characters. */
const PLAIN_KEY = /^[\w-]+$/;

/** Ends at the start of the next day, not after 24 hours. A day has 23 or 25 hours when the clocks change. */
export function todayLocalBounds(now: Instant = currentTime()): { startsAt: string; endsAt: string } {
  return { startsAt: toIso(startOfDay(now)), endsAt: toIso(startOfDay(now, undefined, 1)) };
}

export function toFavoriteTeamIdSet(teamIds: readonly string[]): Set<string> {
  // Blank ids are dropped, as an empty entry would mark games with an empty team id as favorites.
  return new Set(teamIds.map((id) => id.trim().toLowerCase()).filter(Boolean));
}

/**
 * Expects favorite ids in lowercase, as toFavoriteTeamIdSet makes them. Gives null for an unknown
 * league, an unreadable start or a blank team name.
 */
export function toTodaySportsEvent(
  game: TodayGameFields,
  favoriteIds: ReadonlySet<string>,
): TodaySportsEvent | null {
  // Held in a constant so that the key check below also narrows the type of the returned field.
  const { leagueKey } = game;
  if (!isKeyOf(PRO_LEAGUES, leagueKey) || parseInstant(game.startsAt) === null) return null;
  if (!game.homeTeam.trim() || !game.awayTeam.trim()) return null;
  const isFavorite = [game.homeTeamId, game.awayTeamId].some((id) => favoriteIds.has(id.toLowerCase()));
  return { ...game, leagueKey, sportId: PRO_LEAGUES[leagueKey].sport, isFavorite };
}

function localAreaOf(cityKey: MaybeText) {
  const key = cityKey?.trim();
  // A blank key and the word "unknown" both mean that there is no place to resolve.
  return key && key.toLowerCase() !== 'unknown' ? resolveLocalArea({ cityKey: key }) : null;
}

export function todaySportsLocalCityKeys(cityKey: MaybeText): string[] {
  const area = localAreaOf(cityKey);
  if (!area?.metroKey) return [];
  // The area's own key may also be among the metro's keys, so duplicates are removed. A key with a
  // comma or a space is left out.
  return unique([area.localAreaKey, ...getMetroQueryCityKeys(area.metroKey)]).filter((key) =>
    PLAIN_KEY.test(key),
  );
}

export function isTodaySportsEventLocal(game: TodaySportsEvent, cityKey: MaybeText): boolean {
  const metroKey = localAreaOf(cityKey)?.metroKey;
  // Without the first check, two places that both fail to resolve would be equal and count as
  // local.
  return Boolean(metroKey) && localAreaOf(game.cityKey)?.metroKey === metroKey;
}

export function sortTodaySportsEvents(
  games: readonly TodaySportsEvent[],
  cityKey: MaybeText,
): TodaySportsEvent[] {
  // Resolved once per game, not in every comparison. The set holds the game objects themselves, so
  // the sort must use the same objects.
  const localGames = new Set(games.filter((game) => isTodaySportsEventLocal(game, cityKey)));
  // A local game at 20:00 comes before a favorite elsewhere at 13:00, since start times only break
  // ties.
  return [...games].sort(
    (a, b) =>
      Number(localGames.has(b)) - Number(localGames.has(a)) ||
      Number(b.isFavorite) - Number(a.isFavorite) ||
      Date.parse(a.startsAt) - Date.parse(b.startsAt),
  );
}

export function listGeneratedTodaySportsEvents(
  favoriteTeamIds: readonly string[],
  now?: Instant,
  cityKey?: MaybeText,
): TodaySportsEvent[] {
  const today = todayLocalBounds(now);
  const favoriteIds = toFavoriteTeamIdSet(favoriteTeamIds);
  // Both sides come from toIso, so comparing them as text follows time. A game at the next
  // midnight belongs to tomorrow.
  const games = GENERATED_PRO_TEAM_GAMES.filter(
    ({ startsAt }) => startsAt >= today.startsAt && startsAt < today.endsAt,
  ).flatMap((game) => {
    // A team missing from the catalog gets an empty name, and the game is then dropped.
    const homeTeam = getProTeamById(game.homeTeamId)?.label ?? '';
    const awayTeam = getProTeamById(game.awayTeamId)?.label ?? '';
    return toTodaySportsEvent({ ...game, homeTeam, awayTeam }, favoriteIds) ?? [];
  });
  return sortTodaySportsEvents(games, cityKey);
}
