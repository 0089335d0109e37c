import { useAppTranslation } from '@i18n/useAppTranslation';

import { getPulseTabConfig } from '@/domain/pulse/pulseTabs';
import { resolvePulseEmptyActions, resolvePulseSparseMarketFallback } from '@/domain/pulse/screen/travelCues';
import type { PulseTab } from '@/hooks/pulse/screen/usePulseTab';

import { PulseTabEmptyPanel } from './PulseTabEmptyPanel';

export function PulseQuietState({
  tab: { feed, content },
  onExplore,
}: {
  tab: PulseTab;
  onExplore: () => void;
}) {
  const { t } = useAppTranslation();
  const { selectedTab, activities, allLiveClips, posts, composedCards, tabContext, anchor } = feed;
  const config = getPulseTabConfig(selectedTab);
  const nearby = getPulseTabConfig('nearby');
  const sparseMarket = resolvePulseSparseMarketFallback({
    pulseSignalCount: activities.length + allLiveClips.length + posts.length,
    destinationEventCount: composedCards.length,
    travelModeEnabled: tabContext.travelModeEnabled,
    cityName: anchor.cityLabel,
  });

  const isQuietNearby = content.nearbyCards.length + posts.length === 0;
  const seeNow = {
    sectionTitle: t('pulse.emptyFeed.discoverSection'),
    eyebrow: nearby.label,
    title: nearby.subtitle,
    body: t('pulse.emptyFeed.discoverBody'),
    link: { label: t('pulse.emptyFeed.seeAhora'), onPress: () => feed.setSelectedTab('nearby') },
  };

  return (
    <PulseTabEmptyPanel
      eyebrow={sparseMarket?.title ?? t('pulse.emptyFeed.quiet')}
      title={config.emptyTitle}
      reason={config.emptyBody}
      prompt={sparseMarket?.body ?? t('pulse.emptyFeed.prompt')}
      link={{
        label: t(
          resolvePulseEmptyActions(tabContext).primaryAction === 'explore_map'
            ? 'pulse.emptyFeed.exploreMap'
            : 'pulse.emptyFeed.travel.exploreEvents',
        ),
        onPress: onExplore,
      }}
      discover={selectedTab === 'nearby' || isQuietNearby ? undefined : seeNow}
    />
  );
}
