import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

export function EventNotFoundState() {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <RouteNotFoundState
      title={t('errors.eventNotFoundTitle')}
      message={t('errors.eventNotFoundMessage')}
      onBack={() => goBackOrHome(router)}
    />
  );
}
