/*
 * Tells the user that a match doesn't exist, with a caller's message or the general one, and
 * offers a way back that also works through goBackOrHome.
 */
import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

export function MatchNotFound({ message }: { message?: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <RouteNotFoundState
      title={t('errors.matchNotFoundTitle')}
      message={message ?? t('errors.matchNotFoundMessage')}
      backLabel={t('common.back')}
      onBack={() => goBackOrHome(router)}
      testID="match-not-found"
    />
  );
}
