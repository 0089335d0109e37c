import { getSupabaseSafe } from '@/core/backend/client';
import { buildNationalTeamsCatalog } from '@/domain/sports/catalogs/nationalTeamRows';
import { worldCupTeamMetadata2026, type WorldCupTeam } from '@/domain/worldCup/tournament/teams';

const MAX_TEAMS = 64;

/** Uses the built-in teams if the backend is missing, down or only partly filled. */
export async function fetchNationalTeamsCatalog(): Promise<readonly WorldCupTeam[]> {
  const client = getSupabaseSafe();
  if (!client) return worldCupTeamMetadata2026;

  const { data } = await client
    .from('teams')
    .select(
      'code, fifa_code, name, display_name, flag_emoji, confederation, region, is_world_cup_team, sort_order',
    )
    .eq('is_world_cup_team', true)
    .order('sort_order', { nullsFirst: false })
    .order('name')
    .limit(MAX_TEAMS);
  return buildNationalTeamsCatalog(Array.isArray(data) ? data : []);
}
