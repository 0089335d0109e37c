import { Redirect } from 'expo-router';

export default function SceneClipCameraRedirect() {
  return <Redirect href="/create/camera-composer" />;
}
