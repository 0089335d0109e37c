import { useAppTranslation } from '@i18n/useAppTranslation';

import { lazyScreen } from '@/components/shell/lazyScreen';
import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const PrivateEventGateScreen = lazyScreen((screens) => screens.PrivateEventGateScreen);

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
