import { catalogEntry as entry, type FallbackMediaEntry } from './catalogEntry';

function numbered(group: string, subjects: string): Record<string, FallbackMediaEntry> {
  return Object.fromEntries(
    subjects.split(/\s+/).map((subject, index) => {
      const number = String(index + 1).padStart(2, '0');
      return [`photo${number}`, entry(`${group}-${number}`, `${group}/${group}-${subject}`)];
    }),
  );
}

export const daylifeImages = numbered(
  'daylife',
  `outdoor-festival-01 brunch-with-friends-03 cafe-brunch-06 farmers-market-04 park-picnic-05
  food-truck-market-12 artisan-market-08 poolside-social-10 outdoor-yoga-11 waterfront-boardwalk-26
  outdoor-festival-01 city-fan-festival-17`,
);

export const musicImages = numbered(
  'music',
  `festival-fireworks-01 arena-concert-02 electronic-festival-03 rooftop-dj-04 jazz-duo-05
  orchestra-concert-06 outdoor-amphitheater-07 live-band-club-08 warehouse-concert-09 acoustic-cafe-10`,
);

export const nightlifeImages = numbered(
  'nightlife',
  `rooftop-restaurant-01 skyline-rooftop-lounge-02 nightclub-dj-lasers-03 live-jazz-lounge-04
  city-night-out-05 poolside-party-06 upscale-club-lounge-07 dance-floor-party-08 warehouse-rave-09
  garden-bar-night-10 cocktail-bar-crowd-11`,
);

const community = (subject: string) => `community/community-${subject}`;
const editorial = (subject: string) => `editorial/editorial-${subject}`;
const photo = (number: string, picture: string) =>
  entry(`misc-photo-${number}`, picture, 'avatar', 'profile');

export const miscFallbackImages = {
  photo01: photo('01', community('artisan-market-12')),
  photo02: entry('misc-photo-02', community('fan-zone-crowd-08'), 'thumb', 'profile'),
  photo03: entry('misc-photo-03', community('farmers-market-03'), 'avatar', 'notifications'),
  photo04: photo('04', community('festival-crowd-10')),
  photo05: photo('05', community('food-truck-gathering-07')),
  photo06: photo('06', community('outdoor-market-02')),
  photo07: photo('07', community('outdoor-yoga-09')),
  photo08: photo('08', community('park-picnic-05')),
  photo09: photo('09', community('street-festival-11')),
  photo10: photo('10', community('street-festival-11')),
  photo11: photo('11', community('waterfront-festival-04')),
  photo12: photo('12', editorial('farmers-market-05')),
  photo13: photo('13', editorial('outdoor-festival-04')),
  djCrowd: entry('misc-dj-crowd', 'creators/creator-dj-performance-02', 'card', 'pulse'),
  guidePhoto4: entry('misc-guide-photo-4', editorial('nightlife-collage-01'), 'thumb'),
  guidePhoto5: entry('misc-guide-photo-5', editorial('rooftop-skyline-03'), 'thumb'),
};

const sport = (name: string) => entry(`sports-${name}`, `sports/sports-${name}`);

export const sportsImages = {
  football: sport('football-running-back'),
  basketball: sport('basketball-layup'),
  baseball: sport('baseball-batter'),
  hockey: sport('hockey-ice'),
  soccer: sport('soccer-striker'),
  tennis: sport('tennis-forehand'),
  golf: sport('golf-swing'),
};
