import { Redirect } from 'expo-router';

export default function LegacyWorldCupStoryClipCameraRedirect() {
  return <Redirect href="/create/world-cup/scene-clip/camera" />;
}
