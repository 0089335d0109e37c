/*
 * Shows watch parties in tabs, with a title and a result summary that both depend on the tab. The
 * route may ask for a first tab; after that the local state decides, and listTab supplies the rows
 * for it.
 */
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatAppDateTime } from '@/core/format/dateText';
import { currentTime } from '@/core/time/clock';
import { readOneOf } from '@/core/values/read';
import {
  WORLD_CUP_WATCH_PARTIES_TABS,
  type WorldCupWatchPartiesTab,
} from '@/domain/worldCup/whereToWatchTabs';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useWorldCupWatchParties } from '@/hooks/worldCup/useWorldCupWatchParties';

import { GatheringListScreen } from './GatheringListScreen';

const DAY = { weekday: 'short', month: 'short', day: 'numeric' } as const;

export function WorldCupWatchPartiesScreen() {
  const { t, language } = useAppTranslation();
  const asked = useRouteParam('tab');
  // The route value is checked against the known tabs, and a missing or unknown one gives
  // 'tonight'. As the initialiser runs only on mount, a later change of the parameter does not
  // switch the tab.
  const [tab, setTab] = useState<WorldCupWatchPartiesTab>(
    () => readOneOf(asked, WORLD_CUP_WATCH_PARTIES_TABS) ?? 'tonight',
  );
  const { state, listTab } = useWorldCupWatchParties();

  // Only 'tonight' has its own title and a dated summary. The date is taken from the clock when
  // the summary is formatted.
  return (
    <GatheringListScreen
      title={t(tab === 'tonight' ? 'worldCup.watchParties.titleTonight' : 'worldCup.watchParties.title')}
      tabs={WORLD_CUP_WATCH_PARTIES_TABS.map((id) => ({ id, label: t(`worldCup.watchParties.tabs.${id}`) }))}
      tab={tab}
      onTabChange={setTab}
      state={state}
      list={listTab(tab)}
      formatSummary={(count) =>
        tab === 'tonight'
          ? t('worldCup.watchParties.summary.tonightCount', {
              count,
              date: formatAppDateTime(currentTime(), DAY, language),
            })
          : t('worldCup.watchParties.summary.tabSpots', { count })
      }
      testID="world-cup-watch-parties"
      rowTestID="world-cup-watch-party"
    />
  );
}
