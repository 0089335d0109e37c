import { useRouter } from 'expo-router';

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
  const router = useRouter();
  const { state, confirmAccount, returnToSignIn } = useAuthCallback();

  switch (state.kind) {
    case 'running':
      return <AuthStatusScene title={t('auth.finishingSignIn')} message={t(PHASE_TEXTS[state.phase])} />;
    case 'half_confirmed':
      return (
        <AuthStatusScene
          icon="mail"
          title={t('auth.otherAddressTitle')}
          message={t('auth.otherAddressMessage')}
        >
          <AuthButton label={t('common.continue')} onPress={() => router.replace(state.route)} />
        </AuthStatusScene>
      );
    case 'unconfirmed':
      return (
        <ConfirmAccountScene account={state.account} onConfirm={confirmAccount} onRefuse={returnToSignIn} />
      );
    case 'failed':
      return (
        <AuthStatusScene
          icon="unlink"
          title={t('auth.couldNotFinishSignIn')}
          message={localizeAuthServiceMessage(state.message, t, 'generic')}
        >
          <AuthButton
            label={t(state.signOutOnReturn ? 'auth.signOutAndTryAgain' : 'auth.backToSignIn')}
            onPress={returnToSignIn}
          />
        </AuthStatusScene>
      );
  }
}
