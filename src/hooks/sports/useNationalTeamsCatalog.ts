import { worldCupTeamMetadata2026, type WorldCupTeam } from '@/domain/worldCup/tournament/teams';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchNationalTeamsCatalog } from '@/services/sports/nationalTeams';

export function useNationalTeamsCatalog(): { teams: readonly WorldCupTeam[]; isLoading: boolean } {
  const { value, isLoading } = useScopedValue('national-teams', fetchNationalTeamsCatalog, {
    isPublic: true,
  });
  return { teams: value ?? worldCupTeamMetadata2026, isLoading };
}
