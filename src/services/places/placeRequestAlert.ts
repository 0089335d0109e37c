import { t } from '@i18n/i18n';

import type { BackendResult } from '@/core/backend/result';
import type { PlaceRequestResult } from '@/domain/places/requests/placeRequest';
import { showAppAlert } from '@/platform/alerts';

function resolveOutcome(result: BackendResult<PlaceRequestResult>) {
  if (!result.ok) return 'error';
  if (result.data.alreadyPublic) return 'alreadyPublic';
  return result.data.duplicateAttached ? 'duplicate' : 'success';
}

export function showPlaceRequestResultAlert(result: BackendResult<PlaceRequestResult>): void {
  const outcome = resolveOutcome(result);
  showAppAlert(t(`map.placeRequestAlert.${outcome}Title`), t(`map.placeRequestAlert.${outcome}Body`));
}
