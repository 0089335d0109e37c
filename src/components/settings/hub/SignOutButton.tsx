import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { signOutFromHome } from '@/hooks/auth/signOutFromHome';
import { useUnsentWork } from '@/hooks/auth/useUnsentWork';
import { showAppAlert } from '@/platform/feedback/alerts';

export function SignOutButton() {
  const { t } = useAppTranslation();
  const hasUnsentWork = useUnsentWork();
  const [isLeaving, setLeaving] = useState(false);

  function leave() {
    setLeaving(true);
    void signOutFromHome().finally(() => setLeaving(false));
  }

  function confirm() {
    const message = t(hasUnsentWork ? 'profileTab.signOutLoses' : 'profileTab.signOutMessage');
    showAppAlert(t('profileTab.signOutTitle'), message, [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('profileTab.signOut'), style: 'destructive', onPress: leave },
    ]);
  }

  return (
    <OvActionButton
      tone="secondary"
      icon="log-out-outline"
      label={t('profileTab.signOut')}
      busy={isLeaving}
      onPress={confirm}
      testID="profile-sign-out"
    />
  );
}
