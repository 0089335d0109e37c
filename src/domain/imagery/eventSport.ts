import { containsAny, escapeRegExp } from '@/core/text/words';
import { PRO_TEAM_ROWS } from '@/domain/sports/catalogs/proTeamRows';

export interface EventSportInput {
  title?: string | null;
  tags?: readonly string[] | null;
  category?: string | null;
  isWorldCup?: boolean;
}

/** Tested in this order. The sport called "football" here is American football. */
const SPORT_KEYWORDS = [
  [
    'basketball',
    `basketball, nba, wnba, hoop, hoops, march madness, knicks, lakers, celtics, sixers, 76ers, mavs,
    timberwolves, cavs`,
  ],
  [
    'baseball',
    `baseball, mlb, world series, nlcs, alcs, mets, yankees, dodgers, phillies, astros, red sox, white sox,
    ferryhawks`,
  ],
  [
    'football',
    `american football, nfl, super bowl, college football, ncaa football, steelers, packers, 49ers, niners,
    seahawks, bengals, giants football, jets football`,
  ],
  ['tennis', 'tennis, atp, wta, wimbledon, roland garros, australian open, us open tennis'],
  ['cricket', 'cricket, ipl, icc, test match, t20'],
  [
    'hockey',
    `hockey, nhl, stanley cup, puck drop, bruins, maple leafs, canadiens, rangers vs, rangers v, rangers @,
    ny rangers`,
  ],
  ['boxing', 'boxing, title fight, heavyweight bout, wbc, wba, ibf, wbo, undercard, ufc, mma'],
  ['volleyball', 'volleyball, fivb, beach volleyball'],
  ['motorsport', 'motorsport, formula 1, formula one, f1, grand prix, nascar, indycar, moto gp'],
  ['golf', 'golf, pga, lpga, ryder cup, masters tournament, tour championship, fedex cup, east lake'],
  [
    'soccer',
    `soccer, fútbol, futbol, fifa, world cup, copa, uefa, champions league, premier league, la liga,
    serie a, bundesliga, mls, match day, red bulls, nycfc, inter miami`,
  ],
] as const;

export type EventSport = (typeof SPORT_KEYWORDS)[number][0] | 'generic_sports';

/** Matches any of the comma-separated keywords as a whole word. Spaces within a keyword are optional. */
export function anyKeyword(keywords: string): RegExp {
  const alternatives = keywords
    .split(',')
    .map((keyword) => escapeRegExp(keyword.trim()).replaceAll(' ', '\\s*'));
  return new RegExp(`\\b(${alternatives.join('|')})(?!\\w)`, 'i');
}

/** Nicknames that are also everyday words. For example, a jazz night isn't about basketball. */
const COMMON_NICKNAMES: Partial<Record<EventSport, string>> = {
  basketball: `nets, warriors, bulls, heat, thunder, nuggets, mavericks, clippers, suns, spurs, rockets,
    pelicans, wolves, magic, pistons, cavaliers, hawks, wizards, hornets, pacers, bucks, raptors, grizzlies,
    kings, jazz`,
  baseball: `cubs, padres, mariners, guardians, orioles, twins, brewers, cardinals, pirates, marlins,
    nationals, rockies, athletics, a's, tigers, royals, rays, blue crabs`,
  football: `patriots, eagles, cowboys, chiefs, bills, ravens, dolphins, vikings, broncos, raiders, chargers,
    commanders, titans, jaguars, colts, texans, saints, falcons, panthers, buccaneers`,
  hockey: 'islanders, devils, penguins, capitals, flyers',
  soccer: 'galaxy, sounders',
};

const FULL_TEAM_NAMES = anyKeyword(
  Object.values(PRO_TEAM_ROWS)
    .flatMap((rows) => rows.map(([, label]) => label))
    .join(),
);

const SPORT_PATTERNS = SPORT_KEYWORDS.map(([sport, keywords]) => {
  const nicknames = COMMON_NICKNAMES[sport];
  return { sport, pattern: anyKeyword(keywords), nicknames: nicknames ? anyKeyword(nicknames) : undefined };
});

// Tested first. Otherwise, the Red Bulls would match the basketball nickname "bulls".
const NEW_YORK_SOCCER_CLUBS = /\b(red\s+bulls|nycfc)\b/i;
const SPORTS_WORDS = /\b(watch\s+part(y|ies)|public\s+viewing|fan\s+zone|game\s*day|tailgate|sports?)\b/i;
const SPORTS_CATEGORIES = ['sports', 'watch_party', 'fan_zone'];
const VERSUS_MARKER = /(^|\s)(vs\.?|v\.?|versus|@)(\s|$)/i;
const CLUB_WORDS = anyKeyword(
  `fc, sc, afc, cf, fk, sk, ac, cd, united, utd, city, town, rovers, wanderers, athletic, atletico, atlético,
  albion, hotspur, county, sporting, real, inter, dynamo, olympique, club de fútbol, club de futbol`,
);

export function isClubMatchup(text: string): boolean {
  return VERSUS_MARKER.test(text) && CLUB_WORDS.test(text);
}

export function detectEventSport({
  title,
  tags,
  category,
  isWorldCup,
}: EventSportInput): EventSport | undefined {
  const text = [title, ...(tags ?? []), category].join(' ');
  if (isWorldCup || NEW_YORK_SOCCER_CLUBS.test(text)) return 'soccer';

  const isSports = SPORTS_WORDS.test(text) || containsAny(category?.toLowerCase() ?? '', SPORTS_CATEGORIES);
  // "@" doesn't count here, because "Live jazz @ the pier" only names a venue.
  const namesTeam = () =>
    isSports || VERSUS_MARKER.test(text.replaceAll('@', '')) || FULL_TEAM_NAMES.test(text);

  // Look for the full names only after a nickname was found, because that takes as long as all the rest.
  const named = SPORT_PATTERNS.find(
    ({ pattern, nicknames }) => pattern.test(text) || (nicknames?.test(text) && namesTeam()),
  );
  return named?.sport ?? (isSports || isClubMatchup(text) ? 'generic_sports' : undefined);
}
