import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { MapSearchFlyTarget } from '@/domain/map/camera/flyTargets';
import {
  buildMapboxPlaceRequestInput,
  PLACE_REQUEST_TYPES,
  type PlaceRequestInput,
  type PlaceRequestType,
} from '@/domain/places/requests/placeRequest';
import { showPlaceRequestResultAlert } from '@/services/places/placeRequestAlert';
import { submitUnifiedPlaceRequest } from '@/services/places/placeRequests';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';

export type SearchedPlace = { target: MapSearchFlyTarget; cityKey: string; cityName: string };

function buildRequestInput(
  { target, ...city }: SearchedPlace,
  requestType: PlaceRequestType,
): PlaceRequestInput {
  const { mapboxId, name, address, lat, lng } = target;
  const request = { ...city, requestType, name, lat, lng, submittedVia: 'map_search_preview' };
  return mapboxId
    ? buildMapboxPlaceRequestInput({ ...request, mapboxId, address })
    : { ...request, addressDisplay: address };
}

/** What a member can ask of the review team about a place that is not on the map. */
export function useSearchedPlaceRequests(place: SearchedPlace, onDismiss: () => void) {
  const { t } = useAppTranslation();
  const [isRequesting, setIsRequesting] = useState(false);

  async function send(requestType: PlaceRequestType) {
    const result = await submitUnifiedPlaceRequest(buildRequestInput(place, requestType));
    showPlaceRequestResultAlert(result);
    return result.ok;
  }

  async function requestPlace() {
    if (isRequesting) return;
    setIsRequesting(true);
    const isSent = await send(PLACE_REQUEST_TYPES.mapboxPlaceRequest);
    setIsRequesting(false);
    if (isSent) onDismiss();
  }

  function showMore() {
    showActionMenu(place.target.name, undefined, [
      { text: t('sceneSearch.emptyActions.requestPlace'), onPress: () => void requestPlace() },
      { text: t('map.requestCorrection'), onPress: () => void send(PLACE_REQUEST_TYPES.correctionRequest) },
      { text: t('map.reportIssue'), onPress: () => void send(PLACE_REQUEST_TYPES.reportIssue) },
      { text: t('common.cancel'), style: 'cancel' },
    ]);
  }

  return {
    isRequesting,
    requestPlace,
    requestEvents: () => send(PLACE_REQUEST_TYPES.eventPlaceRequest),
    showMore,
  };
}
