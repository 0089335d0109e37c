import { DISCOVERY_WORLD_CUP_HUB_PLACES_FETCH_LIMIT } from '@/domain/discovery/discoveryLimits';
import type { WorldCupTeam } from '@/domain/worldCup/tournament/teams';
import {
  countTeamSceneActiveNow,
  findEventsForTeamScene,
  findPlacesForTeamScene,
} from '@/domain/worldCup/tournament/teamScenes';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchPublicMetroSportsEventsForDiscovery } from '@/services/discovery/events/metroSports';
import { fetchActiveWatchPlaces } from '@/services/discovery/places/nearbyPlaces';
import { eventsOrReject } from '@/services/sports/sportsEvents';
import { fetchUpcomingMatchesForTeams } from '@/services/sports/upcomingMatches';

const MAX_CITY_EVENTS = 500;
const MAX_MATCHES = 5;

export function useTeamMatches({ code, label }: WorldCupTeam) {
  return useScopedValue(
    `national-team-matches:${code}`,
    async () => {
      const result = await fetchUpcomingMatchesForTeams([{ code, label }]);
      if (!result.ok) throw new Error(result.error.message);
      return result.data.slice(0, MAX_MATCHES);
    },
    { isPublic: true },
  );
}

async function fetchTeamScene(teamCode: string, cityKey: string) {
  const [result, places] = await Promise.all([
    fetchPublicMetroSportsEventsForDiscovery({ cityKey, limit: MAX_CITY_EVENTS, withFanMeetups: true }),
    fetchActiveWatchPlaces({ cityKey, limit: DISCOVERY_WORLD_CUP_HUB_PLACES_FETCH_LIMIT }),
  ]);
  const events = findEventsForTeamScene(teamCode, eventsOrReject(result, 'team_scene_unavailable'));
  return {
    events,
    places: findPlacesForTeamScene(teamCode, places, events),
    activeNow: countTeamSceneActiveNow(teamCode, events),
  };
}

export function useTeamScene(teamCode: string, cityKey: string) {
  return useScopedValue(
    cityKey ? `team-scene:${teamCode}:${cityKey}` : null,
    () => fetchTeamScene(teamCode, cityKey),
    { isPublic: true },
  );
}
