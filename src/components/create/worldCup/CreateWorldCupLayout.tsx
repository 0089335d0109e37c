import { Redirect, Stack } from 'expo-router';
import { useEffect, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';

import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';

export function CreateWorldCupLayout() {
  useCampaignSwitches();
  const [knowsSwitches, setKnowsSwitches] = useState(false);
  // Staff can switch the campaign back on, so wait for the feature flags before redirecting.
  useEffect(() => void loadRemoteFeatureFlags().then(() => setKnowsSwitches(true)), []);

  if (isWorldCupEntryPointsEnabled()) return <Stack screenOptions={{ headerShown: false }} />;
  if (knowsSwitches) return <Redirect href="/create/promote" />;
  return (
    <Screen>
      <LoadingState variant="spinner" />
    </Screen>
  );
}
