import { Redirect } from 'expo-router';

import { buildCameraComposerRouteParams } from '@/domain/create/composer/composerRoute';

const params = buildCameraComposerRouteParams({
  initialMode: 'scene',
  sourceSurface: 'create_tab',
  context: 'world_cup',
});

export default function LegacyWorldCupSceneClipRedirect() {
  return <Redirect href={{ pathname: '/create/camera-composer', params }} />;
}
