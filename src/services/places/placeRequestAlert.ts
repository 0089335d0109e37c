/*
 * Tells the member how a place request ended. The outcome is part of the translation keys, so each
 * one needs both a title and a body: "error" reads errorTitle and errorBody.
 */
import { t } from '@i18n/i18n';

import { alertFailure } from '@/core/backend/alertFailure';
import { type BackendResult, describeFailure } from '@/core/backend/result';
import { type PlaceRequestResult, resolvePlaceRequestOutcome } from '@/domain/places/requests/placeRequest';
import { showAppAlert } from '@/platform/feedback/alerts';

export function showPlaceRequestResultAlert(result: BackendResult<PlaceRequestResult>): void {
  const outcome = result.ok ? resolvePlaceRequestOutcome(result.data) : 'error';
  const title = t(`map.placeRequestAlert.${outcome}Title`);
  const body = t(`map.placeRequestAlert.${outcome}Body`);
  if (result.ok) return showAppAlert(title, body);
  // The translated body is combined with the error's own description, so a specific reason can
  // reach the member.
  alertFailure(title, { ...result.error, userMessage: describeFailure(body, result.error) });
}
