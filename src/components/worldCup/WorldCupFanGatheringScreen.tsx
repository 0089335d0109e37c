/*
 * Shows the fan gathering lists in tabs, starting from the tab that the route's screen passes in.
 * The hook supplies the shared state and a listTab function, which is called with the current tab
 * on each render to get the rows.
 */
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { WORLD_CUP_GATHERING_TABS, type WorldCupGatheringTab } from '@/domain/worldCup/gatheringItem';
import { useWorldCupFanGathering } from '@/hooks/worldCup/useWorldCupFanGathering';

import { GatheringListScreen } from './GatheringListScreen';

function WorldCupFanGatheringScreen({ initialTab }: { initialTab: WorldCupGatheringTab }) {
  const { t } = useAppTranslation();
  // The prop only seeds the state; a later change of initialTab does not move the tab.
  const [tab, setTab] = useState(initialTab);
  const { state, listTab } = useWorldCupFanGathering();
  return (
    <GatheringListScreen
      title={t('worldCup.gathering.title')}
      tabs={WORLD_CUP_GATHERING_TABS.map((id) => ({ id, label: t(`worldCup.gathering.tabs.${id}`) }))}
      tab={tab}
      onTabChange={setTab}
      state={state}
      list={listTab(tab)}
      formatSummary={(count) => t('worldCup.gathering.summary.resultsRanked', { count })}
      testID="world-cup-gathering"
      rowTestID="world-cup-gathering-item"
    />
  );
}

export function WorldCupCountriesScreen() {
  return <WorldCupFanGatheringScreen initialTab="countries" />;
}
