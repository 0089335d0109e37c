import { Redirect } from 'expo-router';

import { buildCameraComposerRouteParams } from '@/domain/create/composer/composerRoute';

const params = buildCameraComposerRouteParams({
  initialMode: 'scene',
  sourceSurface: 'live_session',
  context: 'world_cup',
});

export default function LegacyWorldCupSceneClipCameraRedirect() {
  return <Redirect href={{ pathname: '/create/camera-composer', params }} />;
}
