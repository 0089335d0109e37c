import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { usePulsePost } from '@/hooks/pulse/usePulsePost';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { PulsePostThread } from './PulsePostThread';

export function PulsePostDetailScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { post, isLoading, error, reload } = usePulsePost(useRouteParam('id') ?? '');

  function renderBody() {
    if (post) return <PulsePostThread post={post} />;
    if (isLoading) return <LoadingState variant="spinner" />;
    return error ? (
      <EmptyState
        variant="card"
        style={styles.state}
        icon="cloud-offline-outline"
        title={t('pulse.postDetail.errorTitle')}
        body={t('pulse.postDetail.errorBody')}
        actionLabel={t('common.tryAgain')}
        onAction={reload}
      />
    ) : (
      <EmptyState
        variant="card"
        style={styles.state}
        icon="eye-off-outline"
        title={t('pulse.postDetail.emptyTitle')}
        body={t('pulse.postDetail.emptyBody')}
      />
    );
  }

  return (
    <Screen
      scroll={false}
      title={t('pulse.postDetail.title')}
      onBack={() => goBackOrHome(router)}
      testID="pulse-post-detail"
    >
      {renderBody()}
    </Screen>
  );
}

const styles = StyleSheet.create({ state: { marginHorizontal: Spacing.screenPadding } });
