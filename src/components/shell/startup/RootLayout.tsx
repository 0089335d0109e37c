import { useEffect } from 'react';

import { preloadIconFont } from '@design/media/Icon';

import { PreferencesProvider } from '@/components/settings/PreferencesProvider';
import { scheduleIdleWork } from '@/core/async/idleWork';
import { startBackgroundSync } from '@/core/backgroundSync';
import { retryOnReconnect } from '@/core/realtime/reconnection';
import { useShellCityEdition } from '@/hooks/shell/useShellCityEdition';
import { runAfterEventsReady } from '@/services/home/homeTabTiming';
import { hydrateFallbackMediaCatalog } from '@/services/imagery/fallbackMediaCatalog';
import { isNativePushEnabled } from '@/services/notifications/pushPermission';
import { recordFirstObservedOpen } from '@/services/shell/startup/firstObservedOpen';
import { initializeRuntime } from '@/services/shell/startup/initializeRuntime';
import { hideSplashScreen } from '@/services/shell/startup/splash';
import { startNotificationSettingsRetry } from '@/stores/notifications/notificationSettingsRetry';
import { refreshProfileOnReturn } from '@/stores/profile/refreshOnReturn';
import { startBeforeRouter } from '@/stores/shell/startup/startBeforeRouter';
import { startTravelModeRetry } from '@/stores/travel/travelModeRetry';

import { loadLaterScreens } from '../lazyScreen';
import { AuthProvider } from './AuthProvider';
import { RootLayoutNav } from './RootLayoutNav';

const SPLASH_FALLBACK_MS = 5000;

const loadedAt = initializeRuntime();
const stopEarlyAuthRuntime = startBeforeRouter();

/**
 * The app withdraws content whose publishing failed. This repeats the withdrawals that the server hasn't confirmed. The
 * store is imported only now, because few members need it.
 */
async function resendWithdrawals(): Promise<void> {
  const { useWithdrawalStore } = await import('@/stores/social/useWithdrawalStore');
  await useWithdrawalStore.getState().resend();
}

/** Imports the module only on phones, because browsers get no push notifications. */
async function keepPushDevice(): Promise<void> {
  if (isNativePushEnabled()) (await import('@/services/notifications/pushDevice')).startPushDeviceUpkeep();
}

export function RootLayout() {
  const edition = useShellCityEdition();

  // Stop the early auth runtime. `AuthProvider` has already started its own, because its effects run before this one.
  useEffect(stopEarlyAuthRuntime, []);
  useEffect(startBackgroundSync, []);
  useEffect(startTravelModeRetry, []);
  useEffect(refreshProfileOnReturn, []);
  useEffect(startNotificationSettingsRetry, []);
  // The first screen doesn't need these, so they can wait until the app is idle.
  useEffect(
    () =>
      scheduleIdleWork(() => {
        void recordFirstObservedOpen();
        void hydrateFallbackMediaCatalog();
        retryOnReconnect(resendWithdrawals);
        void keepPushDevice();
      }),
    [],
  );
  // Ignore errors here. A screen that needs the script loads it again and shows the error.
  useEffect(() => runAfterEventsReady(0, () => void loadLaterScreens().catch(() => undefined)), []);
  useEffect(() => {
    preloadIconFont();
    const timer = setTimeout(() => void hideSplashScreen('fallback'), SPLASH_FALLBACK_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <PreferencesProvider edition={edition}>
      <AuthProvider>
        <RootLayoutNav loadedAt={loadedAt} />
      </AuthProvider>
    </PreferencesProvider>
  );
}
