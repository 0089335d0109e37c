import { Stack } from 'expo-router';

import { AppColumn } from '@design/layout/AppColumn';
import { AlertHost } from '@design/overlays/AlertHost';

import { PreferencesProvider } from '@/components/settings/PreferencesProvider';

export default function RootLayout() {
  return (
    <PreferencesProvider>
      <AppColumn>
        <Stack screenOptions={{ headerShown: false }} />
      </AppColumn>
      <AlertHost />
    </PreferencesProvider>
  );
}
