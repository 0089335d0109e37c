import { StyleSheet } from 'react-native';

import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

export interface ListPaging {
  hasMore: boolean;
  isLoadingMore: boolean;
  /**
   * The next page failed to load. Reaching the end of the list doesn't load it again. Only a retry does, by the member
   * or in the background.
   */
  hasFailed: boolean;
  loadMore: () => void;
}

export function NextPage({ isLoadingMore, hasFailed, loadMore }: ListPaging) {
  const { t } = useAppTranslation();
  if (isLoadingMore) return <LoadingState variant="spinner" testID="list-next-page" />;
  return (
    <InlineError
      message={hasFailed ? t('errors.moreFailed') : null}
      onRetry={loadMore}
      style={styles.failure}
    />
  );
}

const styles = StyleSheet.create({ failure: { marginTop: 16 } });
