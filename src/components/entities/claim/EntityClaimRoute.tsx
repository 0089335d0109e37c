import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { isUuid } from '@/core/text/uuid';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

import { VenueClaimRequestScreen } from './VenueClaimRequestScreen';

/** Only a venue's claim has a form. Any other profile is claimed on its page. */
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
