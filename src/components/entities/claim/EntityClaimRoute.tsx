import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { isUuid } from '@/core/text/uuid';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

import { VenueClaimRequestScreen } from './VenueClaimRequestScreen';

/** Only venues have a form for claiming them. Other profiles are claimed on their own page. */
export function EntityClaimRoute() {
  const { t } = useAppTranslation();
  const type = useRouteParam('type');
  const entityId = useRouteParam('key');
  const venueName = useRouteParam('name');
  return type === 'venue' && isUuid(entityId) ? (
    <VenueClaimRequestScreen entityId={entityId} venueName={venueName} />
  ) : (
    <RouteNotFoundState title={t('routeNotFound.claimTitle')} message={t('routeNotFound.claimBody')} />
  );
}
