import { Redirect } from 'expo-router';

export default function SceneClipRouteRedirect() {
  return <Redirect href="/create/camera-composer" />;
}
