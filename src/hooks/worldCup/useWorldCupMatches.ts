import { type WorldCupMatch, worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchWorldCupMatches } from '@/services/worldCup/worldCupMatches';

interface MatchesOptions {
  isWanted?: boolean;
  /** If given, reads only in view. */
  isInView?: boolean;
}

/**
 * The tournament's matches with the backend's times. If those can't be loaded, uses the built-in times. Undefined
 * while the backend's times are loading, so that a moved match isn't shown at its old time first.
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
