import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { feedSettings } from '@config/feed';
import { EmptyState } from '@design/states/EmptyState';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isEventsDiscoveryTimeoutError } from '@/domain/discovery/feed/loadStates';
import {
  formatEventsPipelineDiagnostics,
  getLastEventsPipelineDiagnostics,
} from '@/domain/discovery/feed/pipelineDiagnostics';
import type { EventsFeedView } from '@/hooks/home/feed/useEventsFeedView';
import { useFeedEmptyPanel } from '@/hooks/home/feed/useFeedEmptyPanel';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { HomeFilteredEmptyScene } from './HomeFilteredEmptyScene';

type ViewProps = { view: EventsFeedView };

export function FeedEmpty({ view }: ViewProps) {
  return (
    <View style={sheet.area}>
      {view.status === 'error' && <ErrorPanel view={view} />}
      {view.status === 'empty' && <EmptyPanel view={view} />}
    </View>
  );
}

function ErrorPanel({ view }: ViewProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const otherFailure = view.hasCuratedLists ? 'eventsRefreshFailed' : 'eventsLoadError';
  const failure = isEventsDiscoveryTimeoutError(view.feed.loadError) ? 'eventsLoadTimeout' : otherFailure;
  return (
    <EmptyState
      variant="v6"
      title={t(`home.${failure}Title`)}
      body={t(`home.${failure}Body`)}
      actionLabel={t('common.tryAgain')}
      onAction={view.refresh}
      style={styles.panel}
      testID="home-events-error-state"
      actionTestID="home-events-error-retry"
    />
  );
}

function EmptyPanel({ view }: ViewProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { kind, panel } = useFeedEmptyPanel(view.feed, view.hasCuratedLists);
  const { resetFilters } = useHomeFilter();
  const { requestHomeView, requestHomeMapScope } = useHomeNavigationStore.getState();

  return (
    <>
      {kind === 'filter_hidden' ? (
        <HomeFilteredEmptyScene onResetFilters={resetFilters} onExploreMap={() => requestHomeView('map')} />
      ) : (
        <EmptyState
          variant="v6"
          {...panel}
          {...(kind === 'true_empty' && {
            actionLabel: t('home.searchOverlay.createEvent'),
            onAction: () => router.push('/(tabs)/create'),
            secondaryActionLabel: t('home.v41FilteredEmpty.worldAction'),
            onSecondaryAction: () => requestHomeMapScope('global'),
          })}
          style={styles.panel}
          testID="home-events-empty-state"
        />
      )}
      {feedSettings.showsDiagnostics && (
        <Text style={styles.diagnostics} testID="home-events-pipeline-diagnostics">
          {formatEventsPipelineDiagnostics(getLastEventsPipelineDiagnostics())}
        </Text>
      )}
    </>
  );
}

const sheet = StyleSheet.create({
  area: { flexGrow: 1, justifyContent: 'center', gap: 16, padding: Spacing.screenPadding },
  panel: { borderRadius: 20, borderWidth: 1, borderColor: Colors.v3PanelBorder, overflow: 'hidden' },
  diagnostics: { fontFamily: 'monospace', fontSize: 11, lineHeight: 16, color: '#8AA0A6' },
});
