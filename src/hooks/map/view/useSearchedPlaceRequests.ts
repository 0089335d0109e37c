import { useAppTranslation } from '@i18n/useAppTranslation';

import type { MapSearchFlyTarget } from '@/domain/map/camera/flyTargets';
import {
  buildMapboxPlaceRequestInput,
  isPlaceRequestNoOp,
  PLACE_REQUEST_TYPES,
  type PlaceRequestInput,
  type PlaceRequestType,
} from '@/domain/places/requests/placeRequest';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { showPlaceRequestResultAlert } from '@/services/places/placeRequestAlert';
import { submitUnifiedPlaceRequest } from '@/services/places/placeRequests';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';

import { useMapPlaceCreateScene } from '../useMapPlaceCreateScene';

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

export function useSearchedPlaceRequests(place: SearchedPlace, onDismiss: () => void) {
  const { t } = useAppTranslation();
  const launchCreateSceneAtPlace = useMapPlaceCreateScene();
  const { running: busyWith, attempt } = useSingleAttempt<'request' | 'scene'>();
  const isInSight = useInSight();

  const send = (requestType: PlaceRequestType, onSent?: () => void) =>
    attempt('request', async () => {
      const result = await submitUnifiedPlaceRequest(buildRequestInput(place, requestType));
      showPlaceRequestResultAlert(result);
      if (result.ok && isInSight()) onSent?.();
    });

  const requestPlace = () => send(PLACE_REQUEST_TYPES.mapboxPlaceRequest, onDismiss);

  const createScene = () =>
    attempt('scene', async () => {
      const result = await submitUnifiedPlaceRequest(
        buildRequestInput(place, PLACE_REQUEST_TYPES.eventPlaceRequest),
      );
      if (!result.ok || isPlaceRequestNoOp(result.data)) showPlaceRequestResultAlert(result);
      if (!result.ok || !isInSight()) return;

      onDismiss();
      launchCreateSceneAtPlace({ cityKey: place.cityKey });
    });

  function showMore() {
    showActionMenu(place.target.name, undefined, [
      { text: t('sceneSearch.emptyActions.requestPlace'), onPress: () => void requestPlace() },
      { text: t('map.requestCorrection'), onPress: () => void send(PLACE_REQUEST_TYPES.correctionRequest) },
      { text: t('map.reportIssue'), onPress: () => void send(PLACE_REQUEST_TYPES.reportIssue) },
      { text: t('common.cancel'), style: 'cancel' },
    ]);
  }

  return {
    busyWith,
    requestPlace,
    createScene,
    requestEvents: () => send(PLACE_REQUEST_TYPES.eventPlaceRequest),
    showMore,
  };
}
