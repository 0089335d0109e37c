import { shortCityLabel } from '@/domain/geography/geographyLabels';
import type { PulseTab } from '@/hooks/pulse/screen/usePulseTab';

import { PulseVideoRails } from '../videos/PulseVideoRails';
import { SceneContextVideoRails } from '../videos/SceneContextVideoRails';

export function PulseTabVideos({ tab: { feed } }: { tab: PulseTab }) {
  const { selectedTab, anchor } = feed;
  const city = {
    cityKey: anchor.backendCityKey ?? anchor.cityKey,
    cityLabel: shortCityLabel(anchor.cityLabel),
  };

  if (selectedTab === 'world_cup') return <PulseVideoRails {...city} />;
  return selectedTab === 'sports' ? <SceneContextVideoRails {...city} /> : null;
}
