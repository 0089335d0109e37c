/*
 * The closing scene of onboarding, with the app icon and one main button that completes the
 * process. While completion runs, the button is busy and its label changes; if it is blocked, the
 * reason appears above the button.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { useResponsive } from '@design/layout/useResponsive';
import { InlineError } from '@design/states/InlineError';
import { BRAND_ENTER_CTA } from '@i18n/copy/brand';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AuthSceneLayout } from '@/components/auth/frame/AuthSceneLayout';
import { BrandAppIcon } from '@/components/auth/frame/BrandAppIcon';
import { Halo } from '@/components/auth/frame/Halo';
import { useOnboardingCompletion } from '@/hooks/onboarding/useOnboardingCompletion';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

const STEP = 11;

export function LetsGoScreen() {
  const { t } = useAppTranslation();
  const { rw } = useResponsive();
  // Used only by the Back button, which appears once there is a block. It gives the user a way out
  // to the preview, where answers can be changed.
  const { goBack } = useOnboardingFlow(STEP, '/(onboarding)/fan-passport-preview');
  const { completeOnboarding, isCompleting, block } = useOnboardingCompletion();

  // The block value is the last part of the translation key, so each possible value needs its own
  // text under onboarding.blocked. The main button stays available after a block, so the user can
  // also try again from here.
  return (
    <AuthSceneLayout
      badge={t('onboarding.letsGo.step')}
      title={t('onboarding.letsGo.title')}
      subtitle={t('onboarding.letsGo.subtitle')}
      showLegalFooter={false}
      footer={
        <>
          <InlineError message={block && t(`onboarding.blocked.${block}`)} />
          <AuthButton
            label={isCompleting ? t('onboarding.letsGo.entering') : BRAND_ENTER_CTA}
            busy={isCompleting}
            onPress={completeOnboarding}
          />
          {block && <AuthButton variant="secondary" label={t('common.back')} onPress={goBack} />}
        </>
      }
    >
      <Halo>
        <BrandAppIcon size={rw(12, 44, 56)} testID="lets-go-brand-app-icon" />
      </Halo>
    </AuthSceneLayout>
  );
}
