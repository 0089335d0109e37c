import type { MaybeText } from '@/core/text/maybeText';
import { containsAny } from '@/core/text/words';
import { readRecord, readString } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { remoteFallbackMediaSource } from '@/domain/imagery/catalog/catalogEntry';
import { resolveRemoteFallbackMediaSource } from '@/domain/imagery/catalog/remoteOverrides';
import { type ImageSource, readImageAddress } from '@/domain/imagery/imageSource';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';

import { NFL_2026_ID } from './leagueSeasons';
import { TOUR_CHAMPIONSHIP_2026_ID } from './tourChampionship';
import { US_OPEN_2026_ID } from './usOpen';

const PICTURE_NAMES = {
  tennis_around: 'tennis-around-nyc',
  tennis_mixed_doubles: 'tennis-mixed-doubles-tonight',
  tennis_fan_week: 'tennis-fan-week-now',
  golf_around: 'golf-around-atlanta',
  golf_tour_championship: 'golf-tour-championship',
  nfl_preseason: 'nfl-preseason-week-3',
  nfl_mexico_city: 'nfl-mexico-city',
  nfl_week_1: 'nfl-week-1-marquee',
  nfl_local_city: 'nfl-local-city',
  pittsburgh_big_weekend: 'pittsburgh-big-weekend',
  pittsburgh_right_now: 'pittsburgh-right-now',
  pittsburgh_steel_city: 'pittsburgh-steel-city',
  pittsburgh_riverfront: 'pittsburgh-riverfront-sports-night',
  pittsburgh_saturday: 'pittsburgh-saturday',
  pittsburgh_football_weekend: 'pittsburgh-football-weekend',
  pittsburgh_watch_party: 'pittsburgh-watch-party-tonight',
  pittsburgh_game_days: 'pittsburgh-city-of-game-days',
  pittsburgh_hockey: 'pittsburgh-hockey-night',
  pittsburgh_baseball: 'pittsburgh-baseball-under-bridges',
  multi_sport_now: 'matchday-big-sports-right-now',
} as const;

export type MajorSportsArtworkKey = keyof typeof PICTURE_NAMES;

interface ArtworkItem {
  title?: MaybeText;
  category?: MaybeText;
  tags?: readonly string[] | null;
  cityKey?: MaybeText;
  sourcePayload?: unknown;
}

const PITTSBURGH = /\b(pittsburgh|steel\s*city|pit)\b/;
const FOOTBALL_DAY = /\b(nfl|american\s*football|football|steelers|tailgate|game.?day)\b/;
const US_OPEN = /\b(us\s*open|usta|fan\s*week|arthur\s*ashe|mixed\s*doubles|tennis\s+qualif)/;
const TOUR_CHAMPIONSHIP = /\b(tour\s*championship|fedex\s*cup|east\s*lake|pga\s*tour)\b/;
const OTHER_WORLD_CUP = /\b(world\s*cup|fifa|portugal|dr\.?\s*congo)\b/;
const SPORTY = /\b(sports?|watch[_\s]*party|fan_zone|matchday)\b/;
const FOOTBALL =
  /\b(nfl|american\s*football|steelers|bills|patriots|browns|49ers|raiders|rams|chargers|seahawks|cowboys|giants|broncos|chiefs|vikings)\b/;

function resolvePittsburghKey(text: string): MajorSportsArtworkKey | null {
  if (/\b(hockey|penguins|nhl|puck)\b/.test(text)) return 'pittsburgh_hockey';
  if (/\b(baseball|pirates|mlb|ballpark)\b/.test(text)) return 'pittsburgh_baseball';
  if (FOOTBALL_DAY.test(text)) {
    if (/watch\s*party|tonight/.test(text)) return 'pittsburgh_watch_party';
    if (containsAny(text, ['saturday', 'tailgate'])) return 'pittsburgh_saturday';
    if (/riverfront|sister\s*bridges/.test(text)) return 'pittsburgh_riverfront';
    if (/city\s*of\s*game\s*days|steelers\s+game/.test(text)) return 'pittsburgh_game_days';
    return 'pittsburgh_football_weekend';
  }
  if (/\b(matchday|multiple\s*sports|steel\s*city)\b/.test(text)) return 'pittsburgh_steel_city';
  if (/\b(big\s*weekend|weekend\s+in\s+pittsburgh)\b/.test(text)) return 'pittsburgh_big_weekend';
  return /\b(sports|watch\s*spots|watch\s*part|local\s*events|right\s*now)\b/.test(text)
    ? 'pittsburgh_right_now'
    : null;
}

export function resolveMajorSportsArtworkKey(item: ArtworkItem): MajorSportsArtworkKey | null {
  const payload = readRecord(item.sourcePayload);
  const text = [item.title, item.category, ...(item.tags ?? [])].join(' ').toLowerCase();
  const payloadCity = [payload.city_key, payload.cityKey, payload.market].find(
    (value) => typeof value === 'string',
  );
  const place = [item.cityKey, payloadCity, text].join(' ').toLowerCase();
  const matchId = readString(payload.match_id) ?? readString(payload.matchId) ?? '';
  const isMarked = (...flags: string[]) => flags.some((flag) => payload[flag] === true);

  const isUsOpen =
    isMarked('is_us_open_event', 'isUsOpenEvent') || matchId.startsWith('uso2026-') || US_OPEN.test(text);
  const isTourChampionship =
    isMarked('is_tour_championship_event', 'isTourChampionshipEvent') ||
    matchId.startsWith('tour2026-') ||
    TOUR_CHAMPIONSHIP.test(text);

  const pittsburghKey =
    PITTSBURGH.test(place) && !isUsOpen && !isTourChampionship ? resolvePittsburghKey(text) : null;
  if (pittsburghKey) return pittsburghKey;
  if (isUsOpen) {
    if (/mixed\s*doubles|semifinal|center\s*court|arthur\s*ashe/.test(text)) return 'tennis_mixed_doubles';
    return /around|watch|bar|nightlife|after.?party|flushing\s+food/.test(text)
      ? 'tennis_around'
      : 'tennis_fan_week';
  }
  if (isTourChampionship)
    return /around|watch|bar|hospitality|local|atlanta\s+event/.test(text)
      ? 'golf_around'
      : 'golf_tour_championship';
  if (!isWorldCupEntryPointsEnabled() && OTHER_WORLD_CUP.test(text)) return 'multi_sport_now';
  if (SPORTY.test(text) && /\b(tennis|atp|wta)\b/.test(text)) return 'tennis_around';
  if (SPORTY.test(text) && /\b(golf|l?pga)\b/.test(text)) return 'golf_around';

  const isFootball =
    isMarked('is_nfl_event', 'isNflEvent') || matchId.startsWith('nfl2026-') || FOOTBALL.test(text);
  if (!isFootball) return null;
  if (/mexico|cdmx|estadio\s*banorte/.test(text)) return 'nfl_mexico_city';
  if (/\bpre[-\s]?season\b/.test(text)) return 'nfl_preseason';
  return /\b(week\s*1|regular\s*season\s*opener)\b/.test(text) ? 'nfl_week_1' : 'nfl_local_city';
}

function pictureOf(key: MajorSportsArtworkKey): ImageSource {
  const name = PICTURE_NAMES[key];
  return resolveRemoteFallbackMediaSource(name) ?? remoteFallbackMediaSource(`matchday/moments/${name}.jpg`);
}

function resolveMajorSportsArtwork(item: ArtworkItem): ImageSource | null {
  const key = resolveMajorSportsArtworkKey(item);
  return key && pictureOf(key);
}

export function withMajorSportsArtwork(event: DiscoveryEvent): DiscoveryEvent {
  const hasPicture = Boolean(event.image || event.venue.image);
  const image = hasPicture ? null : readImageAddress(resolveMajorSportsArtwork(event));
  return image ? { ...event, image } : event;
}

export function resolveMajorSportsHubArtwork(eventId: string, placeText?: MaybeText): ImageSource {
  switch (eventId) {
    case NFL_2026_ID:
      return pictureOf(
        /\b(pittsburgh|pit)\b/i.test(placeText ?? '') ? 'pittsburgh_steel_city' : 'nfl_local_city',
      );
    case US_OPEN_2026_ID:
      return pictureOf('tennis_mixed_doubles');
    case TOUR_CHAMPIONSHIP_2026_ID:
      return pictureOf('golf_tour_championship');
    default:
      return pictureOf('multi_sport_now');
  }
}
