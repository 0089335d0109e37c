import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { signOutFromHome } from '@/hooks/auth/signOutFromHome';
import { useUnsentWork } from '@/hooks/auth/useUnsentWork';
import { showAppAlert } from '@/platform/feedback/alerts';

export function SignOutButton() {
  const { t } = useAppTranslation();
  const hasUnsentWork = useUnsentWork();
  const [isBusy, setBusy] = useState(false);

  function leave() {
    setBusy(true);
    void signOutFromHome().finally(() => setBusy(false));
  }

  async function confirm() {
    setBusy(true);
    const message = t((await hasUnsentWork()) ? 'profileTab.signOutLoses' : 'profileTab.signOutMessage');
    setBusy(false);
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
      busy={isBusy}
      onPress={() => void confirm()}
      testID="profile-sign-out"
    />
  );
}
