/*
 * Shows the account settings: email, password, device lock and deletion. Apart from the device
 * lock, each row only opens another screen. The email shown comes from the session store, and its
 * value also decides whether the password row appears.
 */
import { useRouter } from 'expo-router';
import { useEffect } from 'react';

import { Screen } from '@design/layout/Screen';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useDeviceLock } from '@/hooks/settings/useDeviceLock';
import { readNewestEmail } from '@/services/auth/accountEmail';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { DeviceLockRow } from './DeviceLockRow';

export function AccountSettingsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  // Read through a selector, so the subtitle and the password row change as soon as the stored
  // email does.
  const email = useAuthSessionStore((state) => state.session.email);
  // The hook is called once here and its result handed to DeviceLockRow, so the check for
  // availability and the row work with the same state.
  const deviceLock = useDeviceLock();
  // void makes the effect return undefined. Without it, the call's result would be returned, and
  // React would treat that as a cleanup function.
  useEffect(() => void readNewestEmail(), []);
  useReloadOnReturn(readNewestEmail);

  // The email row stays even without an address, because the screen behind it also handles adding
  // a first one. Deletion has a group of its own, which ties the footnote to that row alone.
  return (
    <Screen title={t('settings.account.title')} onBack={() => goBackOrHome(router)} testID="account-settings">
      <ListGroup title={t('settings.account.signIn')}>
        <ListRow
          icon="mail-outline"
          title={t('settings.account.email')}
          subtitle={email ?? t('settings.account.noEmail')}
          onPress={() => router.push(PROFILE_ROUTES.changeEmail)}
          testID="account-change-email"
        />
        {/* Only an account with an email address can have a password. */}
        {Boolean(email) && (
          <ListRow
            icon="key-outline"
            title={t('settings.account.password')}
            onPress={() => router.push(PROFILE_ROUTES.changePassword)}
            testID="account-change-password"
          />
        )}
        {deviceLock.isAvailable && <DeviceLockRow lock={deviceLock} />}
      </ListGroup>
      <ListGroup footnote={t('settings.account.deleteNote')}>
        <ListRow
          destructive
          icon="trash-outline"
          title={t('profile.deleteAccount.title')}
          onPress={() => router.push(PROFILE_ROUTES.deleteAccount)}
          testID="account-delete"
        />
      </ListGroup>
    </Screen>
  );
}
