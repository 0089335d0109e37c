import { trackTap } from '@/core/analytics/events';
import { isUuid } from '@/core/text/uuid';
import { useLaunchGeneralCreateAction } from '@/hooks/create/useLaunchGeneralCreateAction';

type ScenePlace = {
  /** The scene is linked to the place only if the place is stored on the backend. */
  placeId?: string;
  cityKey?: string | null;
};

export function useMapPlaceCreateScene() {
  const { launchCameraComposer } = useLaunchGeneralCreateAction();

  return function launchCreateSceneAtPlace({ placeId, cityKey }: ScenePlace): void {
    trackTap('map_place_create_scene', 'home');
    launchCameraComposer({
      initialMode: 'scene',
      sourceSurface: 'map_place',
      placeId: isUuid(placeId) ? placeId : undefined,
      cityKey: cityKey ?? undefined,
      returnTo: '/(tabs)',
    });
  };
}
