import { useRouter } from 'expo-router';
import { useState } from 'react';

import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AUTH_ROUTES, resolvePostAuthenticationRoute } from '@/domain/auth/sessionRoutes';
import { useLeaveAccount } from '@/hooks/auth/useLeaveAccount';
import { useSingleAttempt } from '@/hooks/auth/useSingleAttempt';
import { claimIdentity } from '@/stores/auth/claimIdentity';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

import { AuthSceneLayout } from './frame/AuthSceneLayout';
import { IdentityFields } from './IdentityFields';

export function CompleteProfileScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const leaveAccount = useLeaveAccount();
  const { onboarded, state } = useOnboardingStore();
  const [displayName, setDisplayName] = useState('');
  const [handle, setHandle] = useState('');
  const [refusal, setRefusal] = useState<string | null>(null);
  const { running, attempt } = useSingleAttempt<'save'>();
  const canContinue = displayName.trim() !== '' && handle.trim() !== '';

  const submit = () =>
    attempt('save', async () => {
      if (!canContinue) return;
      const message = await claimIdentity(displayName.trim(), handle);
      setRefusal(message);
      if (!message) router.replace(resolvePostAuthenticationRoute(onboarded, state.currentStep));
    });

  return (
    <AuthSceneLayout
      keyboardAware
      showLegalFooter={false}
      title={t('auth.completeProfileTitle')}
      subtitle={t('auth.completeProfileSubtitle')}
      footer={
        <>
          <AuthButton
            label={t('common.continue')}
            disabled={!canContinue}
            busy={running !== null}
            onPress={submit}
          />
          {onboarded ? (
            <GhostButton label={t('common.back')} onPress={() => router.replace(AUTH_ROUTES.tabs)} />
          ) : (
            <GhostButton label={t('auth.useAnotherAccount')} onPress={leaveAccount} />
          )}
        </>
      }
    >
      <IdentityFields
        displayName={displayName}
        handle={handle}
        handleError={translateKnownCopy(refusal, t)}
        onChangeDisplayName={setDisplayName}
        onChangeHandle={setHandle}
        onSubmit={submit}
      />
    </AuthSceneLayout>
  );
}
