import { containsAny, escapeRegExp } from '@/core/text/words';

export interface EventSportInput {
  title?: string | null;
  tags?: readonly string[] | null;
  category?: string | null;
  isWorldCup?: boolean;
}

/** In the order of testing. "football" is the American sport. */
const SPORT_KEYWORDS = [
  [
    'basketball',
    `basketball, nba, wnba, hoop, hoops, march madness, knicks, nets, lakers, celtics, warriors, bulls,
    heat, sixers, 76ers, thunder, nuggets, mavs, mavericks, clippers, suns, spurs, rockets, pelicans,
    timberwolves, wolves, magic, pistons, cavaliers, cavs, hawks, wizards, hornets, pacers, bucks, raptors,
    grizzlies, kings, jazz`,
  ],
  [
    'baseball',
    `baseball, mlb, world series, nlcs, alcs, mets, yankees, dodgers, cubs, phillies, astros, padres,
    mariners, guardians, orioles, twins, brewers, cardinals, pirates, marlins, nationals, rockies, athletics,
    a's, tigers, royals, rays, red sox, white sox, ferryhawks, blue crabs`,
  ],
  [
    'football',
    `american football, nfl, super bowl, college football, ncaa football, patriots, eagles, cowboys,
    chiefs, bills, ravens, steelers, packers, 49ers, niners, seahawks, dolphins, vikings, broncos, raiders,
    chargers, commanders, bengals, titans, jaguars, colts, texans, saints, falcons, panthers, buccaneers,
    giants football, jets football`,
  ],
  ['tennis', 'tennis, atp, wta, wimbledon, roland garros, australian open, us open tennis'],
  ['cricket', 'cricket, ipl, icc, test match, t20'],
  [
    'hockey',
    `hockey, nhl, stanley cup, puck drop, islanders, devils, bruins, maple leafs, canadiens, penguins,
    capitals, flyers, rangers vs, rangers v, rangers @, ny rangers`,
  ],
  ['boxing', 'boxing, title fight, heavyweight bout, wbc, wba, ibf, wbo, undercard, ufc, mma'],
  ['volleyball', 'volleyball, fivb, beach volleyball'],
  ['motorsport', 'motorsport, formula 1, formula one, f1, grand prix, nascar, indycar, moto gp'],
  ['golf', 'golf, pga, lpga, ryder cup, masters tournament, tour championship, fedex cup, east lake'],
  [
    'soccer',
    `soccer, fútbol, futbol, fifa, world cup, copa, uefa, champions league, premier league, la liga,
    serie a, bundesliga, mls, match day, red bulls, nycfc, galaxy, sounders, inter miami`,
  ],
] as const;

export type EventSport = (typeof SPORT_KEYWORDS)[number][0] | 'generic_sports';

/** Matches any of the comma-separated keywords as a whole word. A space in one may also be left out. */
function anyKeyword(keywords: string): RegExp {
  const alternatives = keywords
    .split(',')
    .map((keyword) => escapeRegExp(keyword.trim()).replaceAll(' ', '\\s*'));
  return new RegExp(`\\b(${alternatives.join('|')})(?!\\w)`, 'i');
}

const SPORT_PATTERNS = SPORT_KEYWORDS.map(([sport, keywords]) => ({ sport, pattern: anyKeyword(keywords) }));

// Tested first, or basketball's "bulls" would claim them.
const NEW_YORK_SOCCER_CLUBS = /\b(red\s+bulls|nycfc)\b/i;
const SPORTS_WORDS = /\b(watch\s+part(y|ies)|public\s+viewing|fan\s+zone|game\s*day|tailgate|sports?)\b/i;
const SPORTS_CATEGORIES = ['sports', 'watch_party', 'fan_zone'];
const VERSUS_MARKER = /(^|\s)(vs\.?|v\.?|versus|@)(\s|$)/i;
const CLUB_WORDS = anyKeyword(
  `fc, sc, afc, cf, fk, sk, ac, cd, united, utd, city, town, rovers, wanderers, athletic, atletico, atlético,
  albion, hotspur, county, sporting, real, inter, dynamo, olympique, club de fútbol, club de futbol`,
);

/** Which sport an event is about, judged by its words alone. */
export function detectEventSport({
  title,
  tags,
  category,
  isWorldCup,
}: EventSportInput): EventSport | undefined {
  const text = [title, ...(tags ?? []), category].join(' ');
  if (isWorldCup || NEW_YORK_SOCCER_CLUBS.test(text)) return 'soccer';

  const named = SPORT_PATTERNS.find(({ pattern }) => pattern.test(text));
  if (named) return named.sport;

  const isSports =
    SPORTS_WORDS.test(text) ||
    containsAny(category?.toLowerCase() ?? '', SPORTS_CATEGORIES) ||
    (VERSUS_MARKER.test(text) && CLUB_WORDS.test(text));
  return isSports ? 'generic_sports' : undefined;
}
