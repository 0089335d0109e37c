import { StyleSheet } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';

export function SignInToMessage() {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  return (
    <EmptyState
      variant="card"
      icon="chatbubbles-outline"
      title={t('inbox.signInTitle')}
      body={t('inbox.signInBody')}
      actionLabel={t('inbox.signInCta')}
      onAction={() => void requireAuthAction(() => undefined, { actionType: 'send_message' })}
      style={styles.state}
    />
  );
}

const styles = StyleSheet.create({ state: { marginHorizontal: Spacing.screenPadding } });
