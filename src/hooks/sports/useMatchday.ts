import { useMemo } from 'react';

import { useWorldCupMode } from './useWorldCupMode';

export type MatchdayState = ReturnType<typeof useMatchday>;

/** Members can turn Matchday on or off even outside the World Cup campaign. */
export function useMatchday() {
  const mode = useWorldCupMode();
  return useMemo(
    () => ({
      ...mode,
      matchdayEnabled: mode.persistedModeEnabled,
      /** Members who follow a team or sport get the Matchday view, even if the mode is turned off. */
      matchdayOffered: mode.eligible || mode.sportsLayerActive || mode.persistedModeEnabled,
      matchdayActive: mode.enabled,
      setMatchdayEnabled: mode.setPersistedMatchdayEnabled,
      campaignEntryPointsEnabled: mode.entryPointsEnabled,
      canPersistMatchdayOn: true,
    }),
    [mode],
  );
}
