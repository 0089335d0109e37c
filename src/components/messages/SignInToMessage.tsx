import { StyleSheet } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useIsSessionAwaited } from '@/hooks/auth/useIsSessionAwaited';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useHasWaitedTooLong } from '@/hooks/reads/useHasWaitedTooLong';

export function SignInToMessage() {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const isAwaited = useIsSessionAwaited();
  const isLate = useHasWaitedTooLong(isAwaited);

  if (isAwaited)
    return <LoadingState variant="spinner" hint={isLate ? t('eventDetail.unreachable') : undefined} />;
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
