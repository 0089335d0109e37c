import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const retry = () => void useProfileStore.getState().loadProfile();

export function OwnProfilePending() {
  const { t } = useAppTranslation();
  const isLoading = useProfileStore((state) => state.isLoading);
  useRetryWhileFailed(!isLoading, retry);
  return isLoading ? (
    <LoadingState bleeds testID="own-profile-loading" />
  ) : (
    <InlineError message={t('errors.couldNotLoad')} onRetry={retry} />
  );
}
