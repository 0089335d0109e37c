import { useAppTranslation } from '@i18n/useAppTranslation';

import { PrivateEventGateScreen } from '@/components/auth/methods/PrivateEventGateScreen';
import { RouteNotFoundState } from '@/components/shell/states/RouteNotFoundState';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function PrivateEventGateRoute() {
  const { t } = useAppTranslation();
  const eventId = useRouteParam('eventId');

  if (eventId) return <PrivateEventGateScreen eventId={eventId} />;
  return (
    <RouteNotFoundState
      title={t('errors.eventUnavailableTitle')}
      message={t('errors.eventUnavailableMessage')}
    />
  );
}
