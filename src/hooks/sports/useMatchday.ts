import { useMemo } from 'react';

import { useWorldCupMode } from './useWorldCupMode';

export type MatchdayState = ReturnType<typeof useMatchday>;

/** The switch can be set even outside the campaign. */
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
