import { Stack } from 'expo-router';

export default function PulseGroupLayout() {
  return <Stack screenOptions={{ headerShown: false, headerBackTitle: '', title: '' }} />;
}
