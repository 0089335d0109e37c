import { t } from '@i18n/i18n';

import type { BackendResult } from '@/core/backend/result';
import { type PlaceRequestResult, resolvePlaceRequestOutcome } from '@/domain/places/requests/placeRequest';
import { showAppAlert } from '@/platform/feedback/alerts';

export function showPlaceRequestResultAlert(result: BackendResult<PlaceRequestResult>): void {
  const outcome = result.ok ? resolvePlaceRequestOutcome(result.data) : 'error';
  showAppAlert(t(`map.placeRequestAlert.${outcome}Title`), t(`map.placeRequestAlert.${outcome}Body`));
}
