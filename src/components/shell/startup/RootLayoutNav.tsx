import { Stack, ThemeProvider, usePathname } from 'expo-router';
import { memo, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppColumn } from '@design/layout/AppColumn';
import { MainArea } from '@design/layout/MainArea';
import { RowArrows } from '@design/layout/RowArrows';
import { AlertHost } from '@design/overlays/AlertHost';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { useTheme } from '@design/theme/theme';

import { ShareHosts } from '@/components/share/ShareHosts';
import { GuidedTourHost } from '@/components/tour/GuidedTourHost';
import { checkDataOnScreenChange } from '@/core/realtime/foreground';
import { isEntryScreen } from '@/domain/auth/routing/routeSegments';
import { usePushNotifications } from '@/hooks/notifications/usePushNotifications';
import { useStartupNavigation } from '@/hooks/shell/startup/useStartupNavigation';
import { noteAppTouch } from '@/platform/app/systemSheets';
import { titlePageByScreen } from '@/platform/appearance/pageTitle';
import { restoreScreenFocus } from '@/platform/appearance/screenFocus';
import { setSystemBackground } from '@/platform/appearance/systemBackground';
import { SystemBars } from '@/platform/appearance/SystemBars';

import { ActionMenuHost } from '../hosts/ActionMenuHost';
import { AppToast } from '../hosts/AppToast';
import { UpdateReadyBanner } from '../hosts/UpdateReadyBanner';
import { lazyCompanion } from '../lazyScreen';
import { SWIPES_BACK_FROM_EDGE } from '../swipeBack';
import { DiscoveryLocationKeeper } from './DiscoveryLocationKeeper';
import { getOravineNavigationTheme } from './navigationTheme';
import { StartupGate } from './StartupGate';

const PushOfferHost = lazyCompanion((screens) => screens.PushOfferHost);
const WelcomeBackHost = lazyCompanion((screens) => screens.WelcomeBackHost);

const RootStack = memo(function RootStack({ hasOnboarding }: { hasOnboarding: boolean }) {
  return (
    <Stack
      screenOptions={{ headerShown: false }}
      // Each tab has its own main area, next to the tab bar.
      screenLayout={({ children, route }) =>
        route.name === '(tabs)' ? <>{children}</> : <MainArea>{children}</MainArea>
      }
    >
      <Stack.Protected guard={hasOnboarding}>
        <Stack.Screen name="(onboarding)" options={{ animation: 'fade' }} />
      </Stack.Protected>
      <Stack.Screen name="(tabs)" options={{ animation: 'fade', gestureEnabled: false }} />
      {/* A swipe in the camera changes its mode. */}
      <Stack.Screen name="create" options={SWIPES_BACK_FROM_EDGE} />
    </Stack>
  );
});

function PushNotifications() {
  usePushNotifications();
  return null;
}

function ScreenChanges() {
  const path = usePathname();
  useEffect(() => restoreScreenFocus(path), [path]);
  useEffect(titlePageByScreen, [path]);
  useEffect(checkDataOnScreenChange, [path]);
  return null;
}

const OverlayHosts = memo(function OverlayHosts() {
  return (
    <>
      <GuidedTourHost />
      <WelcomeBackHost />
      <PushOfferHost />
      <ActionMenuHost />
      <ShareHosts />
      <AlertHost />
      <RowArrows />
    </>
  );
});

export function RootLayoutNav({ loadedAt }: { loadedAt: number }) {
  const theme = useTheme();
  const navigationTheme = useMemo(() => getOravineNavigationTheme(theme), [theme]);
  const startup = useStartupNavigation(loadedAt);

  useEffect(() => setSystemBackground(theme.colors.v3Canvas), [theme]);

  return (
    <ThemeProvider value={navigationTheme}>
      <SystemBars style={theme.scheme === 'dark' || startup.isCovered ? 'light' : 'dark'} />
      {/* A touch on this view proves that no system sheet is open. The app lock must stay outside, because it can
          cover an open sheet. */}
      <View onTouchStart={noteAppTouch} style={styles.app}>
        <AppColumn isDarkScene={isEntryScreen(startup.segments)}>
          {startup.isReady ? <RootStack hasOnboarding={startup.hasOnboarding} /> : null}
          <AppToast />
          <UpdateReadyBanner />
        </AppColumn>
        <OverlayHosts />
      </View>
      {startup.mayEnterApp ? <DiscoveryLocationKeeper /> : null}
      {/* Tapping a notification opens a screen, which needs the root stack. */}
      {startup.isReady && startup.mayEnterApp ? <PushNotifications /> : null}
      <ScreenChanges />
      {startup.isCovered ? (
        <AlwaysDark edition="default">
          <StartupGate hasFailed={startup.isLooping} onRetry={startup.retry} />
        </AlwaysDark>
      ) : null}
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ app: { flex: 1 } });
