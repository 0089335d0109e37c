import { useEffect } from 'react';

import { preloadIconFont } from '@design/media/Icon';

import { PreferencesProvider } from '@/components/settings/PreferencesProvider';
import { scheduleIdleWork } from '@/core/async/idleWork';
import { startBackgroundSync } from '@/core/backgroundSync';
import { keepTrying } from '@/core/realtime/reconnection';
import { useShellCityEdition } from '@/hooks/shell/useShellCityEdition';
import { runAfterEventsReady } from '@/services/home/homeTabTiming';
import { hydrateFallbackMediaCatalog } from '@/services/imagery/fallbackMediaCatalog';
import { isNativePushEnabled } from '@/services/notifications/pushPermission';
import { recordFirstObservedOpen } from '@/services/shell/startup/firstObservedOpen';
import { initializeRuntime } from '@/services/shell/startup/initializeRuntime';
import { hideSplashScreen } from '@/services/shell/startup/splash';
import { startNotificationSettingsRetry } from '@/stores/notifications/notificationSettingsRetry';
import { refreshProfileOnReturn } from '@/stores/profile/refreshOnReturn';
import { startAhead } from '@/stores/shell/startup/startAhead';
import { startTravelModeRetry } from '@/stores/travel/travelModeRetry';

import { loadLaterScreens } from '../lazyScreen';
import { AuthProvider } from './AuthProvider';
import { RootLayoutNav } from './RootLayoutNav';

const SPLASH_FALLBACK_MS = 5000;

const loadedAt = initializeRuntime();
const handOverAuth = startAhead();

/** Loaded late, since hardly anybody has one. */
async function resendWithdrawals(): Promise<void> {
  const { useWithdrawalStore } = await import('@/stores/create/publishing/useWithdrawalStore');
  await useWithdrawalStore.getState().resend();
}

/** Loaded only where there are pushes, so not in a browser. */
async function keepPushDevice(): Promise<void> {
  if (isNativePushEnabled()) (await import('@/services/notifications/pushDevice')).startPushDeviceUpkeep();
}

export function RootLayout() {
  const edition = useShellCityEdition();

  useEffect(handOverAuth, []);
  useEffect(startBackgroundSync, []);
  useEffect(startTravelModeRetry, []);
  useEffect(refreshProfileOnReturn, []);
  useEffect(startNotificationSettingsRetry, []);
  // Nothing on the first screen waits for these.
  useEffect(
    () =>
      scheduleIdleWork(() => {
        void recordFirstObservedOpen();
        void hydrateFallbackMediaCatalog();
        keepTrying(resendWithdrawals);
        void keepPushDevice();
      }),
    [],
  );
  // A failure shows when a screen needs them.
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
