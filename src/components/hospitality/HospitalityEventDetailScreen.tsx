import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { useHospitalityEventDetail } from '@/hooks/hospitality/useHospitalityEventDetail';
import { useReleaseRouteTransition } from '@/hooks/shell/useReleaseRouteTransition';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { hospitalityEventRouteKey } from '@/services/shell/navigation/pushOnce';

import { ListingPage } from './ListingPage';

export function HospitalityEventDetailScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const id = useRouteParam('id');
  const { event, isLoading, loadError, refresh } = useHospitalityEventDetail(id);
  const goBack = () => goBackOrHome(router);
  useReleaseRouteTransition(id && hospitalityEventRouteKey(id));

  if (event) return <ListingPage listing={event} onBack={goBack} />;
  if (!isLoading && !loadError) return <RouteNotFoundState />;

  return (
    <Screen title={t('common.event')} scroll={!isLoading} onBack={goBack}>
      {isLoading ? (
        <LoadingState variant="skeleton" />
      ) : (
        <InlineError message={loadError} onRetry={refresh} />
      )}
    </Screen>
  );
}
