import { useNavigation } from 'expo-router';
import { useEffect } from 'react';

import { Icon } from '@design/media/Icon';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackAuthPromptDismissed } from '@/core/analytics/events';
import { isOneOf } from '@/core/values/read';
import { getPendingPromptCopy } from '@/domain/auth/promptCopy';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useLeaveAuthScreen } from '@/hooks/auth/useLeaveAuthScreen';
import { useProviderSignIn } from '@/hooks/auth/useProviderSignIn';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { getPendingAuthAction, promisePendingAuthAction } from '@/services/auth/resume/pendingActions';

import { AuthSceneLayout } from '../frame/AuthSceneLayout';
import { Halo } from '../frame/Halo';
import { AuthMethodButtons } from './AuthMethodButtons';

/**
 * Stores whether to continue the member's action after they have signed in. Always returns true, because
 * signing in must work even if storing this fails.
 */
async function keepPromise(isPromised: boolean): Promise<true> {
  await promisePendingAuthAction(isPromised).catch(() => undefined);
  return true;
}

export function ActionPromptScreen() {
  const { t } = useAppTranslation();
  const actionType = useRouteParam('actionType');
  const methods = useProviderSignIn({ prepare: () => keepPromise(true) });
  const leave = useLeaveAuthScreen(AUTH_ROUTES.signIn);
  const { value: pending } = useScopedValue('pending-action', getPendingAuthAction);
  const { title, message } = getPendingPromptCopy(actionType, pending, t);

  // Swiping the prompt away counts as "Not now".
  const navigation = useNavigation();
  useEffect(
    () =>
      navigation.addListener('beforeRemove', ({ data }) => {
        if (isOneOf(data.action.type, ['POP', 'GO_BACK'])) void keepPromise(false);
      }),
    [navigation],
  );

  function dismiss() {
    void keepPromise(false);
    trackAuthPromptDismissed(actionType ?? 'generic');
    leave();
  }

  return (
    <AuthSceneLayout
      badge={t('auth.actionPromptBadge')}
      title={title}
      subtitle={message}
      footer={
        <AuthMethodButtons {...methods} browsingLabel={t('auth.notNow')} onContinueBrowsing={dismiss} />
      }
    >
      <Halo>
        <Icon name="people" size={44} color="v3Accent" />
      </Halo>
    </AuthSceneLayout>
  );
}
