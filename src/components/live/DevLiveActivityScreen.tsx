import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

/** A test screen for lock-screen activities. The app doesn't support them, so the screen only says that. */
export function DevLiveActivityScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <Screen scroll={false}>
      <EmptyState
        title={t('states.notAvailable')}
        actionLabel={t('common.back')}
        onAction={() => goBackOrHome(router)}
      />
    </Screen>
  );
}
