/*
 * Tells the user that a match could not be loaded and offers to try again. The retry itself
 * belongs to the caller, so this screen suits failures that may pass, unlike MatchNotFound, which
 * has no retry.
 */
import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

export function MatchUnavailable({ onRetry }: { onRetry: () => void }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <Screen title={t('matchHub.title')} onBack={() => goBackOrHome(router)}>
      <EmptyState
        variant="card"
        icon="cloud-offline-outline"
        title={t('errors.couldNotLoad')}
        body={t('sportsGame.loadFailed')}
        actionLabel={t('common.tryAgain')}
        onAction={onRetry}
        testID="match-unavailable"
      />
    </Screen>
  );
}
