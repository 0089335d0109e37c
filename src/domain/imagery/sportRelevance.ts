import { foldWords } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';

import { detectEventSport, type EventSport, type EventSportInput } from './eventSport';

/** Other words in a picture's URL that indicate a sport, besides the sport's name. */
const EXTRA_SPORT_WORDS: Record<Exclude<EventSport, 'generic_sports'>, string[]> = {
  soccer: ['futbol', 'fifa', 'pitch', 'matchday'],
  basketball: ['nba', 'wnba', 'hoop', 'hoops', 'referee'],
  baseball: ['mlb', 'diamond', 'inning'],
  football: ['nfl', 'american football', 'touchdown'],
  tennis: ['atp', 'wta', 'wimbledon'],
  cricket: ['ipl', 'wicket'],
  hockey: ['nhl', 'puck'],
  boxing: ['wbc', 'wba', 'ibf', 'wbo', 'ufc', 'mma'],
  volleyball: ['fivb'],
  motorsport: ['formula 1', 'formula one', 'nascar', 'f1', 'grand prix'],
  golf: ['pga', 'lpga'],
};

const SPORT_TERMS = [
  ...Object.keys(EXTRA_SPORT_WORDS).map((sport) => ({ sport, term: sport })),
  ...Object.entries(EXTRA_SPORT_WORDS).flatMap(([sport, words]) => words.map((term) => ({ sport, term }))),
];

/** Must be a separate word, because many hexadecimal file names contain it. */
const HEX_LIKE_TERM = 'f1';

const SPORTS_PICTURE = /football|soccer|basketball|baseball|hockey|game-day-sports|\b(nfl|nba|mlb)\b/i;
const NIGHTLIFE_PICTURE =
  /\b(nightlife|night[_-]?club|(club|concert|party)[_-]?crowd|clubbing|dj[_-]|rave|disco|dance[_-]?floor|rooftop[_-]?party|edm|lounge[_-]?night)\b/i;

/** Returns the words in the picture's URL that name another sport. */
export function imageMismatchesSport(eventSport: EventSport | null | undefined, url: MaybeText): string[] {
  if (!eventSport || eventSport === 'generic_sports') return [];
  const words = ` ${foldWords(url)} `;
  return SPORT_TERMS.filter(
    ({ sport, term }) => sport !== eventSport && words.includes(term === HEX_LIKE_TERM ? ` ${term} ` : term),
  ).map(({ term }) => term);
}

/** The host chose the poster, so don't check its name. */
const POSTER_PICTURE = /\/posters\//;

export function imageLooksLikeNightlife(url: MaybeText): boolean {
  return NIGHTLIFE_PICTURE.test(url ?? '');
}

/** Judges a picture only by its URL. */
export function isImageIrrelevantForEvent(event: EventSportInput, url: MaybeText): boolean {
  if (!url?.trim() || POSTER_PICTURE.test(url)) return false;
  const sport = detectEventSport(event);
  if (!sport) return SPORTS_PICTURE.test(url);
  return imageLooksLikeNightlife(url) || imageMismatchesSport(sport, url).length > 0;
}
