import { StyleSheet } from 'react-native';

import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

export interface ListPaging {
  hasMore: boolean;
  isLoadingMore: boolean;
  /** The next page waits for a retry. */
  hasFailed: boolean;
  loadMore: () => void;
}

/** The end of a list that comes in pages. */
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
