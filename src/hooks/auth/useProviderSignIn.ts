import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { providerErrorAlertMessage } from '@/domain/auth/errors/messageCopy';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { showAppAlert } from '@/platform/feedback/alerts';
import { beginProviderSignIn, type SignInMethod } from '@/services/auth/methods/providerSignIn';

import { useFinishSignIn } from './useFinishSignIn';

interface Options {
  intent?: 'signin' | 'signup';
  prepare?: () => Promise<boolean>;
}

export function useProviderSignIn({ intent = 'signin', prepare }: Options = {}) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const finishSignIn = useFinishSignIn();
  const { running, attempt } = useSingleAttempt<SignInMethod>();
  const showFailure = (message: string) => showAppAlert(t('auth.couldNotSignIn'), message);

  async function signIn(method: SignInMethod) {
    if (prepare && !(await prepare())) return;

    const result = await beginProviderSignIn(method);
    if (result.outcome === 'email') router.push({ pathname: '/(auth)/magic-link', params: { intent } });
    else if (result.outcome === 'phone') router.push('/(auth)/phone');
    else if (result.outcome === 'authenticated') await finishSignIn();
    else if (result.outcome === 'error') showFailure(providerErrorAlertMessage(t, method, result));
  }

  return {
    loadingProvider: running,
    onSelectProvider: (method: SignInMethod) =>
      attempt(method, () =>
        signIn(method).catch(() => showFailure(t('auth.temporaryServiceFailureGeneric'))),
      ),
  };
}
