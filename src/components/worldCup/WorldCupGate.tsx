/*
 * Lets the World Cup routes render only while the campaign is open: an ended campaign redirects,
 * and any other status shows a skeleton. WorldCupLayout puts the whole stack behind this gate, so
 * no screen in it mounts before the status is 'open'.
 */
import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';

import { useWorldCupCampaign } from '@/hooks/worldCup/useWorldCupCampaign';

import { ArchivedWorldCupRedirect } from './ArchivedWorldCupRedirect';

export function WorldCupGate({ children }: { children: ReactNode }) {
  const campaign = useWorldCupCampaign();
  if (campaign === 'open') return children;
  if (campaign === 'over') return <ArchivedWorldCupRedirect />;
  return (
    <Screen scroll={false}>
      <LoadingState variant="skeleton-feed" />
    </Screen>
  );
}

export function WorldCupLayout() {
  return (
    <WorldCupGate>
      <Stack screenOptions={{ headerShown: false, animation: 'slide_from_right' }} />
    </WorldCupGate>
  );
}
