import { blend, type Canvas, createCanvas, createDice, HEIGHT, WIDTH } from './canvas';
import { vignette } from './layers/light';
import { type Mood, type Palette, PALETTES } from './palettes';
import { rasterize } from './rasterize';
import { boardGames, mixer, puppetShow, records } from './scenes/gatherings';
import { bar, food, gallery, pizzaNight, ramen, tacoNight } from './scenes/interiors';
import { beach, city, coastalCity, golf, market, mountainCity, park, rooftop } from './scenes/outdoors';
import { fanZone, racing, sportsBar, STADIUMS, WATCH_PARTIES } from './scenes/sports';
import { club, concert, festival, jazz, theatre } from './scenes/stages';
import { bikeRide, runClub, yoga } from './scenes/workouts';

type Theme = readonly [paint: (canvas: Canvas) => void, moods: readonly [Mood, ...Mood[]]];

const THEMES = {
  concert: [concert, ['night']],
  club: [club, ['night']],
  jazz: [jazz, ['night']],
  theatre: [theatre, ['night']],
  festival: [festival, ['dusk', 'night']],
  city: [city, ['dusk', 'night']],
  coastalCity: [coastalCity, ['dusk', 'dusk', 'day']],
  mountainCity: [mountainCity, ['dusk', 'day']],
  rooftop: [rooftop, ['dusk', 'dusk', 'night']],
  beach: [beach, ['day', 'dusk']],
  park: [park, ['day', 'dusk']],
  runClub: [runClub, ['day', 'dusk']],
  bikeRide: [bikeRide, ['day', 'dusk']],
  yoga: [yoga, ['day', 'dusk']],
  market: [market, ['day', 'dusk']],
  food: [food, ['dusk']],
  pizza: [pizzaNight, ['dusk']],
  ramen: [ramen, ['dusk']],
  tacos: [tacoNight, ['dusk']],
  bar: [bar, ['night']],
  mixer: [mixer, ['night']],
  boardGames: [boardGames, ['dusk']],
  records: [records, ['dusk']],
  puppetShow: [puppetShow, ['night']],
  gallery: [gallery, ['dusk', 'day', 'night']],
  sportsBar: [sportsBar, ['night']],
  soccerParty: [WATCH_PARTIES.soccer, ['night']],
  footballParty: [WATCH_PARTIES.football, ['night']],
  basketballParty: [WATCH_PARTIES.basketball, ['night']],
  baseballParty: [WATCH_PARTIES.baseball, ['night']],
  hockeyParty: [WATCH_PARTIES.hockey, ['night']],
  fanZone: [fanZone, ['dusk', 'night']],
  soccer: [STADIUMS.soccer, ['night', 'dusk']],
  football: [STADIUMS.football, ['night', 'dusk']],
  basketball: [STADIUMS.basketball, ['night']],
  baseball: [STADIUMS.baseball, ['night', 'dusk']],
  hockey: [STADIUMS.hockey, ['night']],
  tennis: [STADIUMS.tennis, ['night', 'dusk']],
  manySports: [STADIUMS.manySports, ['night', 'dusk']],
  golf: [golf, ['day', 'dusk']],
  racing: [racing, ['night', 'dusk']],
} as const satisfies Record<string, Theme>;

export type ArtworkTheme = keyof typeof THEMES;

export interface ArtworkRequest {
  theme: ArtworkTheme;
  seed: string;
  mood?: Mood;
  /** Hex colours for the lights, flags and confetti, such as a team's. */
  accents?: Palette['accents'];
  width?: number;
  height?: number;
}

/** The subject is in the middle, so that it stays visible if the picture is cropped. */
export function drawArtwork({ theme, seed, mood, accents, width = WIDTH, height = HEIGHT }: ArtworkRequest) {
  const [paint, moods]: Theme = THEMES[theme];
  const dice = createDice(`${theme}:${seed}`);
  const base: Palette = dice.pick(PALETTES[mood ?? dice.pick(moods)]);
  const palette = accents ? { ...base, accents, horizon: blend(base.horizon, accents[0], 0.6) } : base;

  const canvas = createCanvas(dice, palette);
  paint(canvas);
  vignette(canvas);
  return rasterize(canvas.toSvg(width, height));
}
