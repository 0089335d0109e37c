import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import welcomePicture from '@assets/entry/welcome.jpg';
import { AuthButton } from '@design/buttons/AuthButton';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AuthSceneLayout } from '@/components/auth/frame/AuthSceneLayout';
import { OnboardingTitle } from '@/components/auth/frame/headings';
import { ScenePicture } from '@/components/auth/frame/ScenePicture';
import {
  trackOnboardingStarted,
  trackOnboardingStepCompleted,
  trackOnboardingStepViewed,
} from '@/core/analytics/events';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';
import { ROUTE_TRANSITION_STALE_MS } from '@/services/shell/navigation/pushOnce';

import { FeatureRow } from './parts/FeatureRow';

const FEATURES = [
  { id: 'discover', icon: 'compass-outline' },
  { id: 'plans', icon: 'people-outline' },
  { id: 'create', icon: 'sparkles-outline' },
] as const;

export function WelcomeScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const leftAt = useRef<number | null>(null);

  useEffect(() => {
    trackOnboardingStarted();
    trackOnboardingStepViewed('welcome');
  }, []);

  useFocusEffect(
    useCallback(() => {
      leftAt.current = null;
    }, []),
  );

  function navigateOnce(route: RouteHref, beforeLeaving?: () => void) {
    const elapsed = leftAt.current === null ? Infinity : Date.now() - leftAt.current;
    if (elapsed >= 0 && elapsed < ROUTE_TRANSITION_STALE_MS) return;

    beforeLeaving?.();
    router.push(route);
    leftAt.current = Date.now();
  }

  return (
    <AuthSceneLayout
      brandMarkTestID="welcome-ov-mark"
      legalFooterTestID="welcome-legal-footer"
      contentStyle={styles.scene}
      footer={
        <>
          <AuthButton
            label={t('onboarding.getStarted')}
            onPress={() =>
              navigateOnce('/(onboarding)/location-permission', () => trackOnboardingStepCompleted('welcome'))
            }
            testID="onboarding-get-started-button"
          />
          <AuthButton
            variant="secondary"
            label={t('onboarding.signIn')}
            onPress={() => navigateOnce(AUTH_ROUTES.signIn)}
            testID="onboarding-sign-in-button"
          />
        </>
      }
    >
      <ScenePicture source={welcomePicture} style={styles.hero}>
        <OnboardingTitle>{t('onboarding.v6Welcome.title')}</OnboardingTitle>
        <Text variant="body" color="v3PhotoText">
          {t('onboarding.welcomeDescription')}
        </Text>
      </ScenePicture>
      <View style={styles.features}>
        {FEATURES.map(({ id, icon }) => (
          <FeatureRow
            key={id}
            icon={icon}
            title={t(`onboarding.v6Welcome.${id}.title`)}
            body={t(`onboarding.v6Welcome.${id}.body`)}
          />
        ))}
      </View>
    </AuthSceneLayout>
  );
}

const styles = StyleSheet.create({
  scene: { gap: 14 },
  hero: { flexGrow: 1, minHeight: 168 },
  features: { gap: 12, paddingVertical: 4 },
});
