import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { isUuid } from '@/core/text/uuid';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

import { EntityProfileScreen } from './EntityProfileScreen';

/** Every listed place has a venue profile. */
export function PlaceDetailScreen() {
  const { t } = useAppTranslation();
  const placeId = useRouteParam('id');
  return isUuid(placeId) ? (
    <EntityProfileScreen entityType="venue" canonicalKey={placeId} />
  ) : (
    <RouteNotFoundState title={t('routeNotFound.venueTitle')} message={t('routeNotFound.venueUnavailable')} />
  );
}
