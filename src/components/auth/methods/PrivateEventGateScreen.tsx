import { Icon } from '@design/media/Icon';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useLeaveAuthScreen } from '@/hooks/auth/useLeaveAuthScreen';
import { useProviderSignIn } from '@/hooks/auth/useProviderSignIn';
import { showAppAlert } from '@/platform/feedback/alerts';
import { type PrivateEventLink, retainPrivateEventLink } from '@/services/auth/resume/privateEventReturn';

import { AuthSceneLayout } from '../frame/AuthSceneLayout';
import { Halo } from '../frame/Halo';
import { AuthMethodButtons } from './AuthMethodButtons';

export function PrivateEventGateScreen(link: PrivateEventLink) {
  const { t } = useAppTranslation();
  const leave = useLeaveAuthScreen(AUTH_ROUTES.signIn);
  const methods = useProviderSignIn({
    async prepare() {
      const outcome = await retainPrivateEventLink(link);
      if (outcome !== 'retained')
        showAppAlert(t('privateEvent.inviteUnavailableTitle'), t(`privateEvent.${outcome}`));
      return outcome === 'retained';
    },
  });

  return (
    <AuthSceneLayout
      badge={t('auth.privateEventBadge')}
      title={t('auth.privateEventTitle')}
      subtitle={t('auth.privateEventMessage')}
      footer={<AuthMethodButtons {...methods} onContinueBrowsing={leave} />}
    >
      <Halo>
        <Icon name="lock-closed" size={44} color="v3Accent" />
      </Halo>
    </AuthSceneLayout>
  );
}
