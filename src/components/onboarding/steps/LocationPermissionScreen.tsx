/*
 * Explains why the app asks for the location and lets the user allow it or choose a city by hand.
 * The work is done in useLocationStep: its flags choose the notices, the label and the busy state,
 * and its two handlers answer the buttons. The screen itself keeps no state and only turns those
 * flags into texts.
 */
import { StyleSheet, View } from 'react-native';

import { AuthButton } from '@design/buttons/AuthButton';
import { Icon } from '@design/media/Icon';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { Halo } from '@/components/auth/frame/Halo';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useLocationStep } from '@/hooks/onboarding/useLocationStep';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { FeatureRow } from '../parts/FeatureRow';
import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

/**
 * The same number as on the city screen, so the progress header does not advance between the two.
 * They are two ways through one step.
 */
const STEP = 1;

export function LocationPermissionScreen() {
  const { t } = useAppTranslation();
  const { goBack } = useOnboardingFlow(STEP, AUTH_ROUTES.welcome);
  // isBlocked decides whether the help text is shown, and opensSettings decides which one: the
  // settings help or the browser help. opensSettings also changes the main button's label, but the
  // press calls onAllowLocation in both cases, so that handler has to cover both.
  const { isBusy, hasError, isBlocked, opensSettings, onAllowLocation, onChooseCityInstead } =
    useLocationStep();

  // The two notices do not exclude each other, so the help and the error can appear together.
  // While a request is running, the second button is disabled, so the user cannot move to the city
  // choice before the request has ended. The benefit rows have no body, so each shows just its
  // icon and title.
  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.locationProgressTitle'), step: STEP, onBack: goBack }}
      hero={
        <Halo optional>
          <Icon name="navigate" size={44} color="v3Accent" />
        </Halo>
      }
      title={t('onboarding.locationTitle')}
      subtitle={t('onboarding.locationIntro')}
      scrollTestID="onboarding-location-permission-scroll"
      footer={
        <>
          {isBlocked && (
            <Notice
              tone="warning"
              message={t(
                opensSettings ? 'onboarding.locationSettingsHelp' : 'onboarding.locationBrowserHelp',
              )}
              testID="onboarding-location-settings-help"
            />
          )}
          {hasError && (
            <Notice tone="error" message={t('onboarding.locationError')} testID="onboarding-location-error" />
          )}
          <AuthButton
            label={t(opensSettings ? 'onboarding.locationOpenSettings' : 'onboarding.locationAllowButton')}
            busy={isBusy}
            onPress={onAllowLocation}
          />
          <AuthButton
            variant="secondary"
            label={t('onboarding.locationNotNowButton')}
            disabled={isBusy}
            onPress={onChooseCityInstead}
          />
        </>
      }
    >
      <View style={styles.benefits} testID="onboarding-location-benefits">
        <FeatureRow icon="location-outline" title={t('onboarding.locationBenefitNearby')} />
        <FeatureRow icon="pulse" title={t('onboarding.locationBenefitPulse')} />
        <FeatureRow icon="storefront-outline" title={t('onboarding.locationBenefitPlaces')} />
        <FeatureRow icon="people-outline" title={t('onboarding.locationBenefitActivity')} />
      </View>
      <Text variant="supporting" color="v3TextMuted">
        {t('onboarding.locationPrivacyNote')}
      </Text>
    </OnboardingScrollScreen>
  );
}

const styles = StyleSheet.create({ benefits: { gap: 10 } });
