import type { WorldCupTeam } from '@/domain/sports/worldCup/teams';
import { findEventsForTeamScene } from '@/domain/sports/worldCup/teamScenes';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchPublicMetroSportsEventsForDiscovery } from '@/services/discovery/events/metroSports';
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

/** Where the team's fans in a city gather. */
export function useTeamSceneEvents(teamCode: string, cityKey: string) {
  return useScopedValue(
    cityKey ? `team-scene:${teamCode}:${cityKey}` : null,
    async () => {
      const result = await fetchPublicMetroSportsEventsForDiscovery({ cityKey, limit: MAX_CITY_EVENTS });
      return findEventsForTeamScene(teamCode, eventsOrReject(result, 'team_scene_unavailable'));
    },
    { isPublic: true },
  );
}
