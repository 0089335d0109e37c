import { type WorldCupMatch, worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchWorldCupMatches } from '@/services/worldCup/worldCupMatches';

interface MatchesOptions {
  isWanted?: boolean;
  isInView?: boolean;
}

/**
 * Undefined until the backend's times have loaded or failed to load, so that a moved match isn't shown at its old time
 * first.
 */
export function useWorldCupMatches({ isWanted = true, isInView }: MatchesOptions = {}):
  | readonly WorldCupMatch[]
  | undefined {
  const { value, hasFailed } = useScopedValue(isWanted ? 'world-cup-matches' : null, fetchWorldCupMatches, {
    isPublic: true,
    isInView,
  });
  return value ?? (hasFailed ? worldCupMatches2026 : undefined);
}
