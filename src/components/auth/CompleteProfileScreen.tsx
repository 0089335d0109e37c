import { useRouter } from 'expo-router';
import { useState } from 'react';

import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  AUTH_ROUTES,
  resolveAuthGateBackDestination,
  resolvePostAuthenticationRoute,
} from '@/domain/auth/routing/sessionRoutes';
import { readIdentityDraft } from '@/domain/onboarding/identityBasics';
import { useLeaveAccount } from '@/hooks/auth/useLeaveAccount';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { peekAuthIntent } from '@/services/auth/authIntent';
import { claimIdentity, type IdentityRefusal } from '@/stores/auth/claimIdentity';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { AuthSceneLayout } from './frame/AuthSceneLayout';
import { IdentityFields } from './IdentityFields';

export function CompleteProfileScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const leaveAccount = useLeaveAccount();
  const { onboarded, state, typeDisplayName, typeHandle } = useOnboardingStore();
  // After a success, only the saved names are left. Show them until the next screen appears.
  const { displayName, handle } = readIdentityDraft(state);
  const userId = useSessionOwnerId();
  const hasProfile = useProfileStore(({ profile }) => profile?.id === userId);
  const [refusal, setRefusal] = useState<IdentityRefusal | null>(null);
  const { running, attempt } = useSingleAttempt<'save'>();
  const canContinue = displayName.trim() !== '' && handle.trim() !== '';
  const backDestination = resolveAuthGateBackDestination({
    isAuthenticated: userId !== null,
    onboarded,
    profileStatus: hasProfile ? 'found' : 'missing',
    authIntent: peekAuthIntent(),
  });

  const submit = () =>
    attempt('save', async () => {
      if (!canContinue) return;
      const refused = await claimIdentity(displayName.trim(), handle);
      setRefusal(refused);
      if (!refused) router.replace(resolvePostAuthenticationRoute(onboarded, state.currentStep));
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
          {backDestination === AUTH_ROUTES.tabs ? (
            <GhostButton label={t('common.back')} onPress={() => router.replace(backDestination)} />
          ) : (
            <GhostButton label={t('auth.useAnotherAccount')} onPress={leaveAccount} />
          )}
        </>
      }
    >
      <IdentityFields
        displayName={displayName}
        handle={handle}
        displayNameError={refusal?.displayName}
        handleError={refusal?.handle}
        onChangeDisplayName={typeDisplayName}
        onChangeHandle={typeHandle}
        onSubmit={submit}
      />
    </AuthSceneLayout>
  );
}
