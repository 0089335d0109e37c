import { Stack } from 'expo-router';

import { SWIPES_BACK_FROM_EDGE } from '@/components/shell/swipeBack';

export default function CreateFlowStackLayout() {
  return <Stack screenOptions={{ headerShown: false, ...SWIPES_BACK_FROM_EDGE }} />;
}
