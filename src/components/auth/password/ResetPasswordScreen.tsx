import { useRouter } from 'expo-router';
import { useState } from 'react';

import { AuthButton } from '@design/buttons/AuthButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useFinishSignIn } from '@/hooks/auth/useFinishSignIn';
import { useRecoveryBoot } from '@/hooks/auth/useRecoveryBoot';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { setAuthIntent } from '@/services/auth/authIntent';
import { clearPasswordRecoveryFlags } from '@/services/auth/recovery/recoveryFlags';

import { AuthStatusScene } from '../frame/AuthStatusScene';
import { ConfirmAccountScene } from '../frame/ConfirmAccountScene';
import { NewPasswordForm } from './NewPasswordForm';

export function ResetPasswordScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isWelcome = useRouteParam('welcome') === '1';
  if (!isWelcome) return <Recovery />;

  return (
    <AuthStatusScene icon="key" title={t('auth.welcomeBack')} message={t('auth.reset.welcomeBody')}>
      <AuthButton label={t('auth.reset.title')} onPress={() => router.setParams({ welcome: undefined })} />
      <LeaveRecoveryButton variant="secondary" />
    </AuthStatusScene>
  );
}

function Recovery() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { boot, confirmAccount, refuseAccount } = useRecoveryBoot();
  const isSignedIn = useSessionOwnerId() !== null;
  const [update, setUpdate] = useState<{ hasSession: boolean }>();

  if (boot.status === 'failed') {
    return (
      <AuthStatusScene icon="unlink" title={t(boot.title)} message={t(boot.body)}>
        {!isSignedIn && (
          <AuthButton
            label={t('auth.reset.requestNew')}
            onPress={() => router.replace('/(auth)/magic-link?intent=reset')}
          />
        )}
        <LeaveRecoveryButton variant={isSignedIn ? 'primary' : 'secondary'} />
      </AuthStatusScene>
    );
  }
  if (boot.status === 'unconfirmed')
    return (
      <ConfirmAccountScene
        account={boot.account}
        onConfirm={confirmAccount}
        onRefuse={() => {
          refuseAccount();
          router.replace(AUTH_ROUTES.signIn);
        }}
      />
    );
  if (boot.status !== 'ready')
    return (
      <AuthStatusScene title={t('auth.reset.checkingTitle')} message={t('auth.callbackVerifyingLink')} />
    );
  if (!update) return <NewPasswordForm onUpdated={setUpdate} />;

  return (
    <AuthStatusScene
      icon="checkmark"
      title={t('auth.reset.doneTitle')}
      message={t(update.hasSession ? 'auth.passwordUpdatedSignedIn' : 'auth.passwordUpdatedSignIn')}
    >
      <LeaveRecoveryButton variant="primary" />
    </AuthStatusScene>
  );
}

function LeaveRecoveryButton({ variant }: { variant: 'primary' | 'secondary' }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const finishSignIn = useFinishSignIn();
  const isSignedIn = useSessionOwnerId() !== null;
  const { running, attempt } = useSingleAttempt<'leave'>();

  async function leave() {
    // Clear these flags first. While they are set, a finished sign-in opens this screen again.
    await clearPasswordRecoveryFlags();
    setAuthIntent(null);
    if (isSignedIn) await finishSignIn();
    else router.replace(AUTH_ROUTES.signIn);
  }

  return (
    <AuthButton
      variant={variant}
      label={t(isSignedIn ? 'common.continue' : 'auth.backToSignIn')}
      busy={running !== null}
      onPress={() => attempt('leave', leave)}
    />
  );
}
