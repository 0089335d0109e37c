import { StyleSheet } from 'react-native';

import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

export interface ListPaging {
  hasMore: boolean;
  isLoadingMore: boolean;
  /** The next page failed to load. It loads again only after a retry. */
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
