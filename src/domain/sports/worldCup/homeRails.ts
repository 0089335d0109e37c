/*
 * Builds the four World Cup rails of the home screen once, when the module loads, from the venue,
 * fan zone and host city tables and a local list of supporter scenes. Three rails share one item
 * shape, whereas the host city rail carries just a name and a line of text. The count function
 * reads the finished rails, so its numbers already reflect the filter and the caps.
 */
import { worldCupHostCities2026 } from './hostCities';
import { worldCupCuratedVenues2026, worldCupOfficialFanZones2026 } from './venues';

export interface WorldCupRailItem {
  id: string;
  title: string;
  subtitle: string;
  city: string;
  teamContext: string;
}

interface WorldCupHomeRails {
  watchPartiesTonight: readonly WorldCupRailItem[];
  fanZonesNearMe: readonly WorldCupRailItem[];
  supporterScenesByTeam: readonly WorldCupRailItem[];
  hostCityHighlights: readonly { city: string; vibe: string }[];
}

/**
 * Caps the venue and fan zone rails. The supporter rail isn't cut, so its length is that of
 * `SUPPORTER_SCENES`.
 */
const RAIL_LENGTH = 4;
const MAX_HIGHLIGHTS = 6;

const SUPPORTER_SCENES = [
  { teamContext: 'Argentina', city: 'Miami', subtitle: 'Blue-white pregame takeover' },
  { teamContext: 'Brazil', city: 'Los Angeles', subtitle: 'Samba supporters rally' },
  { teamContext: 'Mexico', city: 'Mexico City', subtitle: 'Centro fan wave' },
  { teamContext: 'USA', city: 'NYC Metro', subtitle: 'Matchday terrace scene' },
];

/**
 * Nothing is sorted here, so the order of the source tables decides which entries make the cut.
 * Watch party and supporter ids come from the position and move to other entries if the rows are
 * reordered, whereas fan zones keep their own ids. Six host cities have tier A, so the cap of 6
 * drops none of them now.
 */
export const worldCupHomeRails: WorldCupHomeRails = {
  watchPartiesTonight: worldCupCuratedVenues2026.slice(0, RAIL_LENGTH).map((venue, index) => ({
    id: `watch-party-tonight-${index + 1}`,
    title: venue.venueName,
    subtitle: `${venue.venueType.replace('_', ' ')} · verified venue`,
    city: venue.cityName,
    teamContext: 'World Cup hospitality',
  })),
  fanZonesNearMe: worldCupOfficialFanZones2026.slice(0, RAIL_LENGTH).map((zone) => ({
    id: zone.id,
    title: zone.venueName,
    subtitle: `${zone.area} · official fan zone`,
    city: zone.cityName,
    teamContext: 'Official',
  })),
  supporterScenesByTeam: SUPPORTER_SCENES.map((scene, index) => ({
    id: `supporter-scene-${index + 1}`,
    title: `${scene.teamContext} supporters`,
    ...scene,
  })),
  hostCityHighlights: worldCupHostCities2026
    .filter((city) => city.coverageTier === 'A')
    .slice(0, MAX_HIGHLIGHTS)
    .map((city) => ({
      city: city.displayName,
      vibe: `${city.region} host market · target ${city.expectedMapTarget} venues`,
    })),
};

/**
 * The return type takes its keys from the rails' interface, so a new rail is a compile error here
 * until it is counted.
 */
export function getWorldCupHomeRailCounts(): Record<keyof WorldCupHomeRails, number> {
  return {
    watchPartiesTonight: worldCupHomeRails.watchPartiesTonight.length,
    fanZonesNearMe: worldCupHomeRails.fanZonesNearMe.length,
    supporterScenesByTeam: worldCupHomeRails.supporterScenesByTeam.length,
    hostCityHighlights: worldCupHomeRails.hostCityHighlights.length,
  };
}
