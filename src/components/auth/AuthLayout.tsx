import { Stack } from 'expo-router';

import { AuthOnboardingColors } from '@design/tokens/authOnboarding';

/** Swiping back must not interrupt a password reset, a sign-in by link or a half-finished profile. */
const NO_SWIPE_BACK = { gestureEnabled: false };

export function AuthLayout() {
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_bottom',
        contentStyle: { backgroundColor: AuthOnboardingColors.background },
      }}
    >
      <Stack.Screen name="sign-in" />
      <Stack.Screen name="reset-password" options={NO_SWIPE_BACK} />
      <Stack.Screen name="callback" options={NO_SWIPE_BACK} />
      <Stack.Screen name="complete-profile" options={NO_SWIPE_BACK} />
    </Stack>
  );
}
