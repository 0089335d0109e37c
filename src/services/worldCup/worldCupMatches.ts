import { getSupabaseSafe } from '@/core/backend/client';
import { parseInstant } from '@/core/time/instants';
import {
  moveWorldCupMatches,
  type WorldCupMatch,
  worldCupMatches2026,
} from '@/domain/worldCup/tournament/matches';
import { WORLD_CUP_MATCH_SOURCE, worldCupMatchIdOfRow } from '@/domain/worldCup/tournament/matchIds';

/** The backend has the new times of moved matches. Without a backend, the app uses the tournament's original times. */
export async function fetchWorldCupMatches(): Promise<readonly WorldCupMatch[]> {
  const client = getSupabaseSafe();
  if (!client) return worldCupMatches2026;
  const { data } = await client
    .from('matches')
    .select('source_name, match_number, kickoff_at')
    .eq('source_name', WORLD_CUP_MATCH_SOURCE)
    .throwOnError();
  const kickoffs = new Map<string, number>();
  for (const row of data) {
    const id = worldCupMatchIdOfRow(row);
    const kickoff = parseInstant(row.kickoff_at);
    if (id && kickoff !== null) kickoffs.set(id, kickoff);
  }
  return moveWorldCupMatches(kickoffs);
}
