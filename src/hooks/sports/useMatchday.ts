import { useMemo } from 'react';

import { useWorldCupMode } from './useWorldCupMode';

export type MatchdayState = ReturnType<typeof useMatchday>;

/** The mode as the year-round matchday surfaces see it: its switch may be set whether or not the campaign is on. */
export function useMatchday() {
  const mode = useWorldCupMode();
  return useMemo(
    () => ({
      ...mode,
      matchdayEnabled: mode.persistedModeEnabled,
      /** Whoever follows a team or a sport has the Matchday view, whatever the mode's switch says. */
      matchdayOffered: mode.eligible || mode.sportsLayerActive || mode.persistedModeEnabled,
      matchdayActive: mode.enabled,
      setMatchdayEnabled: mode.setPersistedMatchdayEnabled,
      campaignEntryPointsEnabled: mode.entryPointsEnabled,
      canPersistMatchdayOn: true,
    }),
    [mode],
  );
}
