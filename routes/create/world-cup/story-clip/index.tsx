import { Redirect } from 'expo-router';

export default function LegacyWorldCupStoryClipRedirect() {
  return <Redirect href="/create/world-cup/scene-clip" />;
}
