import { ScrollView, StyleSheet } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

type ScreenErrorStateProps = {
  error: { userMessage: string; recoverable?: boolean };
  title?: string;
  retryLabel?: string;
  onRetry?: () => void;
};

export function ScreenErrorState({ error, title, retryLabel, onRetry }: ScreenErrorStateProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const canRetry = onRetry && error.recoverable !== false;
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <EmptyState
        variant="v6"
        title={title ?? t('errors.somethingWrong')}
        body={error.userMessage}
        actionLabel={canRetry ? (retryLabel ?? t('common.tryAgain')) : undefined}
        onAction={onRetry}
        testID="screen-error-state"
      />
    </ScrollView>
  );
}

const sheet = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.v3Canvas },
  content: { flexGrow: 1, justifyContent: 'center', padding: 16 },
});
