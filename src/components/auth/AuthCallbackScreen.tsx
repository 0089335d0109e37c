import { AuthButton } from '@design/buttons/AuthButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeAuthServiceMessage } from '@/domain/auth/errors/messageCopy';
import { useAuthCallback } from '@/hooks/auth/useAuthCallback';

import { AuthStatusScene } from './frame/AuthStatusScene';
import { ConfirmAccountScene } from './frame/ConfirmAccountScene';

const PHASE_TEXTS = {
  verifying_link: 'auth.callbackVerifyingLink',
  loading_account: 'auth.callbackLoadingAccount',
  opening_app: 'auth.callbackOpeningApp',
} as const;

export function AuthCallbackScreen() {
  const { t } = useAppTranslation();
  const { phase, failure, unconfirmedAccount, confirmAccount, returnToSignIn, enterApp } = useAuthCallback();

  if (enterApp) {
    return (
      <AuthStatusScene
        icon="mail"
        title={t('auth.otherAddressTitle')}
        message={t('auth.otherAddressMessage')}
      >
        <AuthButton label={t('common.continue')} onPress={enterApp} />
      </AuthStatusScene>
    );
  }
  if (unconfirmedAccount) {
    return (
      <ConfirmAccountScene
        account={unconfirmedAccount}
        onConfirm={confirmAccount}
        onRefuse={returnToSignIn}
      />
    );
  }
  if (!failure) return <AuthStatusScene title={t('auth.finishingSignIn')} message={t(PHASE_TEXTS[phase])} />;

  return (
    <AuthStatusScene
      icon="unlink"
      title={t('auth.couldNotFinishSignIn')}
      message={localizeAuthServiceMessage(failure.message, t, 'generic')}
    >
      <AuthButton
        label={t(failure.signOutOnReturn ? 'auth.signOutAndTryAgain' : 'auth.backToSignIn')}
        onPress={returnToSignIn}
      />
    </AuthStatusScene>
  );
}
