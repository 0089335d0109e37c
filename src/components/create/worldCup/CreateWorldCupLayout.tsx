import { Redirect, Stack } from 'expo-router';
import { useEffect, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';

import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';

/** Everything that is made for the tournament. Once that is over, its links lead to promoting what one has made. */
export function CreateWorldCupLayout() {
  useCampaignSwitches();
  const [knowsSwitches, setKnowsSwitches] = useState(false);
  // Staff can revive the campaign, which a link that opens the app must wait to learn.
  useEffect(() => void loadRemoteFeatureFlags().then(() => setKnowsSwitches(true)), []);

  if (isWorldCupEntryPointsEnabled()) return <Stack screenOptions={{ headerShown: false }} />;
  if (knowsSwitches) return <Redirect href="/create/promote" />;
  return (
    <Screen>
      <LoadingState variant="spinner" />
    </Screen>
  );
}
