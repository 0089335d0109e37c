/*
 * Reduces the 2026 World Cup team metadata to the fields of an onboarding team.
 */
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import type { OnboardingTeam } from './onboardingState';

export const worldCupTeams: readonly OnboardingTeam[] = worldCupTeamMetadata2026.map(
  ({ code, label, flagEmoji }) => ({ code, label, flagEmoji }),
);
