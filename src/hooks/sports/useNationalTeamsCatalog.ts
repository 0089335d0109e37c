import { useEffect, useState } from 'react';

import { worldCupTeamMetadata2026, type WorldCupTeam } from '@/domain/sports/worldCup/teams';
import { fetchNationalTeamsCatalog } from '@/services/sports/nationalTeams';

/** The built-in teams at once, and the backend's when they arrive. */
export function useNationalTeamsCatalog(): { teams: readonly WorldCupTeam[]; isLoading: boolean } {
  const [loaded, setLoaded] = useState<readonly WorldCupTeam[] | null>(null);
  useEffect(() => {
    void fetchNationalTeamsCatalog().then(setLoaded);
  }, []);
  return { teams: loaded ?? worldCupTeamMetadata2026, isLoading: loaded === null };
}
