import { Stack } from 'expo-router';

export default function CreateFlowStackLayout() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
