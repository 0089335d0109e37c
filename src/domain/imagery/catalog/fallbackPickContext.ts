/*
 * Turns the loose data of an event or place into the uniform context that `fallbackPick` filters
 * and scores by. City, category, venue type and tags become lower-case tokens with underscores,
 * the form the registry uses. Sport, teams and scenes are derived from the title, tags and
 * category. Missing text becomes an empty string, which the scoring takes as unknown.
 */
import { trimToEmpty } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import { detectTeamsInEvent } from '@/domain/worldCup/tournament/teamDetection';

import { anyKeyword, type EventSport, isClubMatchup } from '../eventSport';
import { foldMetroKey } from './localFamilies';
import type { FallbackScene } from './registry';

export interface FallbackPickInput {
  /**
   * Not copied into the context: it decides where in the pool to start, not which pictures fit.
   */
  entityId: string;
  title?: string | null;
  category?: string | null;
  cityKey?: string | null;
  venueType?: string | null;
  tags?: readonly string[] | null;
  /** If absent, detected from the title and tags. */
  teamCodes?: readonly string[];
  /**
   * True fixes the sport as soccer and also admits archived campaign pictures.
   */
  isWorldCup?: boolean;
}

export type FallbackPickContext = ReturnType<typeof normalizeContext>;

/** Used only to choose a fallback picture. In this list, "football" alone means soccer. */
const SPORT_WORDS: [EventSport, string][] = [
  [
    'basketball',
    `basketball, nba, wnba, hoop, hoops, march madness, knicks, nets, lakers, celtics, warriors, bulls, heat,
    sixers, 76ers`,
  ],
  [
    'baseball',
    `baseball, mlb, world series, mets, yankees, dodgers, cubs, phillies, astros, padres, mariners, guardians,
    orioles, twins, brewers, cardinals, pirates, marlins, nationals, rockies, athletics, tigers, royals, rays,
    red sox, white sox`,
  ],
  [
    'football',
    `american football, nfl, super bowl, college football, new york jets, ny jets, nyj, new york giants,
    ny giants, nyg, patriots, eagles, cowboys, chiefs, bills, ravens, steelers, packers, 49ers, niners,
    seahawks, dolphins, vikings, broncos, raiders, chargers, commanders, bengals, titans, jaguars, colts,
    texans, saints, falcons, panthers, buccaneers`,
  ],
  ['tennis', 'tennis, atp, wta, wimbledon'],
  ['cricket', 'cricket, ipl, test match'],
  [
    'hockey',
    `hockey, nhl, stanley cup, puck drop, islanders, devils, bruins, maple leafs, canadiens, penguins,
    capitals, flyers`,
  ],
  ['boxing', 'boxing, title fight, heavyweight bout, wbc, wba, ibf, wbo, undercard'],
  ['volleyball', 'volleyball, fivb'],
  [
    'motorsport',
    'motorsport, monster jam, monster truck, formula 1, formula one, f1, grand prix, nascar, indycar, moto gp',
  ],
  ['golf', 'golf, pga, lpga, ryder cup, masters tournament'],
  [
    'soccer',
    `soccer, fútbol, futbol, football, fifa, world cup, copa, uefa, champions league, premier league, la liga,
    serie a, bundesliga, mls, match day, red bulls, nycfc`,
  ],
];
/**
 * The first matching sport wins, so the order of `SPORT_WORDS` counts: "college football" must
 * meet the American football list before soccer, whose list has plain "football".
 */
const SPORT_PATTERNS = SPORT_WORDS.map(([sport, words]) => ({ sport, pattern: anyKeyword(words) }));

const SPORTS_CATEGORIES = ['watch_party', 'sports'];
const CONCERT_WORDS = /\b(concert|tour|punk|band|live at)\b/i;

/**
 * Rows are tried from the top and the first match wins, so a category that matches both food and
 * rooftop gets the food scenes.
 */
const SCENES_BY_CATEGORY: [fragments: string[], scenes: FallbackScene[]][] = [
  [SPORTS_CATEGORIES, ['sports', 'crowd']],
  [['fan_zone'], ['fan_zone', 'crowd']],
  [['music'], ['music', 'nightlife', 'crowd']],
  [['nightlife'], ['nightlife', 'crowd']],
  [['food'], ['food', 'crowd']],
  [['rooftop'], ['rooftop', 'nightlife']],
  [
    ['daylife', 'daytime', 'day_party', 'brunch', 'picnic', 'pool_party', 'outdoor_day'],
    ['daylife', 'crowd'],
  ],
];

/**
 * " Watch Party " becomes `watch_party`. Accented letters count as separators too, so "São Paulo"
 * becomes `s_o_paulo`; keys to compare with must allow for that.
 */
function normalizeToken(text: string | null | undefined): string {
  return trimToEmpty(text)
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '_');
}

function scenesOf(category: string, words: string): FallbackScene[] {
  // An unknown or empty category still gets `crowd`, so general pictures can score.
  const [, scenes = ['crowd' as const]] =
    SCENES_BY_CATEGORY.find(([fragments]) => containsAny(category, fragments)) ?? [];
  // A concert drops `nightlife`, so that club pictures no longer count as fitting: "Punk night" in
  // the category music keeps just `music` and `crowd`.
  return scenes.includes('music') && CONCERT_WORDS.test(words) ? ['music', 'crowd'] : scenes;
}

function detectSport(words: string): EventSport | undefined {
  return SPORT_PATTERNS.find(({ pattern }) => pattern.test(words))?.sport;
}

export function normalizeContext(input: FallbackPickInput) {
  const title = input.title ?? '';
  const tags = input.tags ?? [];
  // Tags join the title here, so a team or sport named in a tag alone is still detected.
  const words = [title, ...tags].join(' ');
  const category = normalizeToken(input.category);
  const sport = input.isWorldCup ? 'soccer' : detectSport(words);

  // An empty `teamCodes` array is kept as given and turns detection off; only an absent one
  // triggers it. `isSports` is wider than `sport`: a club matchup or a sports category sets it
  // even when the sport is unknown, and then no picture is penalized for its sport.
  return {
    teamCodes: (input.teamCodes ?? detectTeamsInEvent({ title, tags })).map((code) => code.toUpperCase()),
    cityKey: foldMetroKey(normalizeToken(input.cityKey)),
    category,
    venueType: normalizeToken(input.venueType),
    tags: tags.map(normalizeToken),
    scenes: scenesOf(category, words),
    sport,
    isSports: sport !== undefined || isClubMatchup(words) || containsAny(category, SPORTS_CATEGORIES),
    isWorldCup: input.isWorldCup === true,
  };
}
