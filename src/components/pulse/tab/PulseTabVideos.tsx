import { shortCityLabel } from '@/domain/geography/geographyLabels';
import type { PulseTab } from '@/hooks/pulse/screen/usePulseTab';

import { PulseVideoRails } from '../videos/PulseVideoRails';
import { SceneContextVideoRails } from '../videos/SceneContextVideoRails';

/** Video rails for the World Cup and sports tabs. They load their own data, so they also appear when no match is on. */
export function PulseTabVideos({ tab: { feed } }: { tab: PulseTab }) {
  const { selectedTab, anchor } = feed;
  const city = {
    cityKey: anchor.backendCityKey ?? anchor.cityKey,
    cityLabel: shortCityLabel(anchor.cityLabel),
  };

  if (selectedTab === 'world_cup') return <PulseVideoRails {...city} />;
  return selectedTab === 'sports' ? <SceneContextVideoRails {...city} /> : null;
}
