import { CREATE_POSTER_TEMPLATES, posterFileName } from '@/domain/create/cover/posterTemplates';
import { EVENT_IMAGES_BUCKET, fallbackStoragePath } from '@/domain/imagery/catalog/catalogEntry';
import { cityImages, twinCitiesImages } from '@/domain/imagery/catalog/cityCatalog';
import {
  fallbackMedia,
  notificationImages,
  ogImages,
  onboardingImages,
  pulseFallbackImages,
  venueFallbackImages,
} from '@/domain/imagery/catalog/fallbackMedia';
import { MATCHDAY_MATCH_REGISTRY_IDS, matchdayImages } from '@/domain/imagery/catalog/matchdayCatalog';
import {
  daylifeImages,
  miscFallbackImages,
  musicImages,
  nightlifeImages,
  sportsImages,
} from '@/domain/imagery/catalog/sceneImages';
import { eventSeedImages } from '@/domain/imagery/catalog/seedImages';
import { readImageAddress } from '@/domain/imagery/imageSource';
import { teamCodesOfLabels } from '@/domain/imagery/matchday/matchTeams';
import { getWorldCupMatchById } from '@/domain/worldCup/tournament/matches';

import { type ArtworkRequest, type ArtworkTheme, drawArtwork } from './drawArtwork';
import { drawPoster, findPoster } from './drawPoster';

type Accents = ArtworkRequest['accents'];

const ENTRIES = [
  fallbackMedia,
  venueFallbackImages,
  pulseFallbackImages,
  notificationImages,
  onboardingImages,
  ogImages,
  daylifeImages,
  musicImages,
  nightlifeImages,
  miscFallbackImages,
  sportsImages,
  cityImages,
  twinCitiesImages,
  eventSeedImages,
]
  .flatMap((group) => Object.values(group))
  .concat(matchdayImages);

/** The names of the pictures in `majorEvents/artwork.ts`, which no catalog lists. */
const SPORTS_MOMENTS = `tennis-around-nyc tennis-mixed-doubles-tonight tennis-fan-week-now golf-around-atlanta
  golf-tour-championship nfl-preseason-week-3 nfl-mexico-city nfl-week-1-marquee nfl-local-city
  pittsburgh-big-weekend pittsburgh-right-now pittsburgh-steel-city pittsburgh-riverfront-sports-night
  pittsburgh-saturday pittsburgh-football-weekend pittsburgh-watch-party-tonight pittsburgh-city-of-game-days
  pittsburgh-hockey-night pittsburgh-baseball-under-bridges matchday-big-sports-right-now`.split(/\s+/);

/** A picture's theme is the first one whose pattern matches the picture's file name. */
const THEMES: [RegExp, ArtworkTheme][] = [
  [/tennis/, 'tennis'],
  [/golf/, 'golf'],
  [/hockey/, 'hockey'],
  [/basketball/, 'basketball'],
  [/baseball|pnc-park/, 'baseball'],
  [/nfl|football|game-days/, 'football'],
  [/big-sports/, 'manySports'],
  [/soccer|matchday-match/, 'soccer'],
  [/(brazil|usa-mexico).*(sports-bar|watch-party)/, 'soccerParty'],
  [/pittsburgh-watch-party/, 'footballParty'],
  [/sports-(bar|pub)|big-screen|watch-party/, 'sportsBar'],
  [
    /fan-|fans|matchday-team|^city-(argentina|colombia|england|spain|france|germany|portugal|dr-congo)/,
    'fanZone',
  ],
  [/rooftop/, 'rooftop'],
  [/jazz|acoustic/, 'jazz'],
  [/orchestra/, 'theatre'],
  [/festival|amphitheater/, 'festival'],
  [/concert|band|live-club/, 'concert'],
  [/collage|mural/, 'gallery'],
  [/market/, 'market'],
  [/food|brunch|restaurant/, 'food'],
  [/lounge|-bar/, 'bar'],
  [/club|dj|dance|rave/, 'club'],
  [/beach|poolside|boardwalk/, 'beach'],
  [/park|yoga/, 'park'],
  [/denver|incline/, 'mountainCity'],
  [/miami|tampa|san-diego|tijuana/, 'coastalCity'],
  [/city|cities|nyc|pittsburgh|preview/, 'city'],
];

const TEAM_COLORS: Record<string, Accents> = {
  ar: ['#74ACDF', '#FFFFFF', '#F6B40E'],
  br: ['#FFDF00', '#009C3B', '#2F6BFF'],
  cd: ['#1E8FFF', '#F7D618', '#CE1021'],
  co: ['#FCD116', '#2456C9', '#CE1126'],
  cz: ['#D7141A', '#FFFFFF', '#2A62B8'],
  de: ['#FFCE00', '#DD0000', '#FFFFFF'],
  en: ['#CE1124', '#FFFFFF'],
  es: ['#C60B1E', '#FFC400'],
  fr: ['#2456C9', '#FFFFFF', '#ED2939'],
  kr: ['#CD2E3A', '#2466D0', '#FFFFFF'],
  mx: ['#0A9B62', '#FFFFFF', '#CE1126'],
  pt: ['#DA291C', '#0A8A4A', '#FFE900'],
  uz: ['#1EB5D8', '#FFFFFF', '#1EB53A'],
  za: ['#FFB612', '#0A9B62', '#DE3831'],
};

const TEAMS_BY_NAME = Object.entries({
  argentina: 'ar',
  brazil: 'br',
  congo: 'cd',
  colombia: 'co',
  germany: 'de',
  england: 'en',
  spain: 'es',
  france: 'fr',
  portugal: 'pt',
});

function teamsOf(subject: string): string[] {
  const [matchId = ''] = Array.from(MATCHDAY_MATCH_REGISTRY_IDS).find(([, id]) => id === subject) ?? [];
  const match = getWorldCupMatchById(matchId);
  if (match) return teamCodesOfLabels(match).map((code) => code.toLowerCase());
  if (subject.startsWith('matchday-team-')) return [subject.slice(-2)];
  return TEAMS_BY_NAME.flatMap(([name, code]) => (subject.includes(name) ? code : []));
}

function accentsOf(subject: string): Accents {
  const [home, away] = teamsOf(subject).map((code) => TEAM_COLORS[code]);
  return home && away ? [home[0], away[0], '#FFFFFF'] : home;
}

export const CATALOG_OBJECT_NAMES = [
  ...new Set(ENTRIES.flatMap(({ src }) => readImageAddress(src)?.split(`/${EVENT_IMAGES_BUCKET}/`)[1] ?? [])),
  ...SPORTS_MOMENTS.map((name) => fallbackStoragePath(`matchday/moments/${name}.jpg`)),
  ...CREATE_POSTER_TEMPLATES.map((template) => fallbackStoragePath(posterFileName(template))),
];

export function drawCatalogPicture(objectName: string) {
  const poster = findPoster(objectName);
  if (poster) return drawPoster(poster);
  const subject = objectName.replace(/^.*\/|\.jpg$/g, '');
  const [, theme] = THEMES.find(([pattern]) => pattern.test(subject)) ?? [];
  if (!theme) throw new Error(`No theme in dev/artwork/catalogPictures.ts fits "${subject}".`);
  return drawArtwork({ theme, seed: subject, accents: accentsOf(subject) });
}
