import { Stack } from 'expo-router';
import { useEffect } from 'react';

import { AppColumn } from '@design/layout/AppColumn';
import { AlertHost } from '@design/overlays/AlertHost';

import { PreferencesProvider } from '@/components/settings/PreferencesProvider';
import { startBackgroundSync } from '@/core/backgroundSync';

export default function RootLayout() {
  useEffect(() => startBackgroundSync(), []);

  return (
    <PreferencesProvider>
      <AppColumn>
        <Stack screenOptions={{ headerShown: false }} />
      </AppColumn>
      <AlertHost />
    </PreferencesProvider>
  );
}
