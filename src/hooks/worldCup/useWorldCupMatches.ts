import { type WorldCupMatch, worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchWorldCupMatches } from '@/services/worldCup/worldCupMatches';

interface MatchesOptions {
  isWanted?: boolean;
  /** If given, reads only in view. */
  isInView?: boolean;
}

/**
 * The tournament's matches at the times that the backend has for them, or at their own while it cannot be read.
 * Undefined until that is known, so that a match that was moved is never shown where it was.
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
