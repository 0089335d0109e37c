import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PendingSceneMedia } from '@/components/media/PendingSceneMedia';
import { OneTimeContextualTip } from '@/components/tour/OneTimeContextualTip';
import { isGoLiveAvailable } from '@/domain/live/liveSession';
import { useSceneCreateShortcut } from '@/hooks/create/useSceneCreateShortcut';
import type { PulseTab } from '@/hooks/pulse/screen/usePulseTab';
import type { PulseTabActions } from '@/hooks/pulse/screen/usePulseTabActions';

import { PulseLiveAroundStrip } from '../strips/PulseLiveAroundStrip';
import { PulseStripSection } from '../strips/PulseStripSection';
import { PulseErrorState } from './PulseErrorState';
import { PulseFilterBar } from './PulseFilterBar';
import { PulseHeader } from './PulseHeader';
import { PulseLoadingState } from './PulseLoadingState';
import { PulseQuietState } from './PulseQuietState';
import { PulseSections } from './PulseSections';
import { PulseTabVideos } from './PulseTabVideos';
import { PulseTags } from './PulseTags';

export function PulseFeedListHeader({ tab, actions }: { tab: PulseTab; actions: PulseTabActions }) {
  const { t } = useAppTranslation();
  const { onGoLivePress } = useSceneCreateShortcut('pulse');
  const { feed, content, state, refresh } = tab;
  const { primarySectionTitle, metroNotice, tabFallbackLabel } = content.viewModel;

  return (
    <View style={styles.blocks}>
      <PulseHeader tab={tab} actions={actions} />
      {/* Without this view, the gap between blocks would be added to the tip's own margins. */}
      <View>
        <PulseFilterBar selectedFilter={feed.selectedTab} onChangeFilter={feed.setSelectedTab} />
        <OneTimeContextualTip
          tipId="pulse"
          mode="inline"
          density="compact"
          message={t('quickTour.tips.pulse')}
        />
      </View>
      {feed.selectedTab === 'live_now' && isGoLiveAvailable() && (
        <OvActionButton
          tone="secondary"
          icon="radio-outline"
          label={t('create.actions.go_live.title')}
          onPress={onGoLivePress}
          testID="pulse-go-live"
        />
      )}
      <PulseTags tab={tab} />
      {state.showStaleNotice && (
        <Notice
          tone="warning"
          message={t('pulse.notices.stale')}
          actionLabel={t('common.retry')}
          onAction={refresh}
          testID="pulse-stale-notice"
        />
      )}
      <PendingSceneMedia surface="pulse" />
      {state.showInitialSkeleton && <PulseLoadingState />}
      {state.showBlockingError && <PulseErrorState errorKind={state.errorKind} onRetry={refresh} />}
      {(content.tabHasResults || state.showQuietEmpty) && <PulseTabVideos tab={tab} />}
      {state.showQuietEmpty && (
        <>
          <PulseQuietState tab={tab} onExplore={actions.explore} />
          <PulseLiveAroundStrip
            title={t('pulse.emptyFeed.nearbyBridgeTitle')}
            cards={content.bridgeCards}
            nowMs={feed.nowMs}
            onCardPress={actions.openEvent}
            testID="pulse-bridge"
          />
        </>
      )}
      {content.tabHasResults && <PulseSections tab={tab} actions={actions} />}
      <PulseStripSection
        title={feed.selectedTab === 'nearby' ? t('pulse.sections.forYou') : primarySectionTitle}
        isEmpty={content.rows.length === 0}
      >
        {metroNotice || tabFallbackLabel ? (
          <Text variant="supporting" color="v3TextSecondary">
            {[metroNotice, tabFallbackLabel].filter(Boolean).join('\n')}
          </Text>
        ) : null}
      </PulseStripSection>
    </View>
  );
}

const styles = StyleSheet.create({ blocks: { gap: 16 } });
