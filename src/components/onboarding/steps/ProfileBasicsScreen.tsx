/*
 * Collects a member's basic identity details during onboarding. The form hook supplies the fields
 * and decides whether Continue is enabled, while the flow hook holds the answers and the
 * navigation. They meet in the callback given to the form hook, which picks the next route from
 * the stored answers.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { IdentityFields } from '@/components/auth/IdentityFields';
import { useLeaveAccount } from '@/hooks/auth/useLeaveAccount';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';
import { useProfileBasicsForm } from '@/hooks/onboarding/useProfileBasicsForm';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 3;

export function ProfileBasicsScreen() {
  const { t } = useAppTranslation();
  // A null owner id means there is no session, so there is no account to leave and the button
  // under the fields is not drawn.
  const isSignedIn = useSessionOwnerId() !== null;
  const leaveAccount = useLeaveAccount();
  const { state, goBack, goOn } = useOnboardingFlow(STEP, '/(onboarding)/interests');
  // Continue doesn't navigate by itself: it calls fields.onSubmit, which IdentityFields receives
  // too, and moving on is left to this callback.
  const { fields, canContinue, isChecking } = useProfileBasicsForm(() =>
    // Members who signed up before answering any questions start at this step, so they haven't chosen a city.
    goOn(state.cityKey ? '/(onboarding)/fan-passport-preview' : '/(onboarding)/city?edit=1'),
  );

  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.profileBasics'), step: STEP, onBack: goBack }}
      title={t('onboarding.profileBasics.title')}
      subtitle={t('onboarding.profileBasics.subtitle')}
      scrollTestID="onboarding-profile-basics-scroll"
      footer={
        <AuthButton
          label={t('common.continue')}
          disabled={!canContinue}
          busy={isChecking}
          onPress={fields.onSubmit}
        />
      }
    >
      <IdentityFields {...fields} />
      {isSignedIn && <GhostButton label={t('auth.useAnotherAccount')} onPress={leaveAccount} />}
    </OnboardingScrollScreen>
  );
}
