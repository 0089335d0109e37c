/*
 * Shows a single post, taken from the route's ID, with its thread and a menu button in the header.
 * One hook supplies the post and the load state, and the body is chosen from these. Going back and
 * deleting the post both leave the screen in the same way.
 */
import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PulsePost } from '@/domain/pulse/pulsePost';
import { usePulsePost } from '@/hooks/pulse/usePulsePost';
import { usePulsePostMenu } from '@/hooks/pulse/usePulsePostMenu';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { PulsePostThread } from './PulsePostThread';

export function PulsePostDetailScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { post, isLoading, error, reload } = usePulsePost(useRouteParam('id') ?? '');

  // The order matters: a post that is already there stays visible during a reload or after an
  // error. Only without one does loading come next, then the error with a retry button, and last
  // the text for a post that wasn't found.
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
      actions={post && <PostAction post={post} onDeleted={() => goBackOrHome(router)} />}
      testID="pulse-post-detail"
    >
      {renderBody()}
    </Screen>
  );
}

/**
 * The menu hook needs a post, so it lives in a component that is mounted only once there is one.
 */
function PostAction({ post, onDeleted }: { post: PulsePost; onDeleted: () => void }) {
  const { label, ...button } = usePulsePostMenu(post, onDeleted);
  return <IconButton {...button} accessibilityLabel={label} testID="pulse-post-action" />;
}

const styles = StyleSheet.create({ state: { marginHorizontal: Spacing.screenPadding } });
