import { Icon } from '@design/media/Icon';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackAuthPromptDismissed } from '@/core/analytics/events';
import { getLocalizedAuthPromptCopy } from '@/domain/auth/promptCopy';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useLeaveAuthScreen } from '@/hooks/auth/useLeaveAuthScreen';
import { useProviderSignIn } from '@/hooks/auth/useProviderSignIn';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

import { AuthSceneLayout } from '../frame/AuthSceneLayout';
import { Halo } from '../frame/Halo';
import { AuthMethodButtons } from './AuthMethodButtons';

export function ActionPromptScreen() {
  const { t } = useAppTranslation();
  const actionType = useRouteParam('actionType');
  const methods = useProviderSignIn();
  const leave = useLeaveAuthScreen(AUTH_ROUTES.signIn);
  const { title, message } = getLocalizedAuthPromptCopy(actionType, t);

  function dismiss() {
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
