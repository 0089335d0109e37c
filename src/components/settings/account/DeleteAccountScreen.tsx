/*
 * Takes a member through asking for their account to be deleted. The typed phrase is checked
 * first, then the reauthentication gate leads to a last alert, and confirming that goes through
 * the gate again before the request is sent. Once the request is accepted, the order is: go to the
 * tabs, sign out, show the success alert, and open the sign-in route when it is dismissed.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { alertFailure } from '@/core/backend/alertFailure';
import { captureAccount } from '@/core/session/account';
import { captureError } from '@/core/telemetry/captureError';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useReauthenticationGate } from '@/hooks/auth/useReauthenticationGate';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { showAppAlert } from '@/platform/feedback/alerts';
import { submitAccountDeletionRequest } from '@/services/profile/accountDeletion';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';
import { signOut } from '@/stores/auth/session';

import { ReauthenticationGatePanel } from './ReauthenticationGatePanel';

/**
 * This word is not translated. It is passed into the translated label and alert as `text`, so what
 * the member reads is what `start` compares.
 */
const CONFIRMATION_PHRASE = 'DELETE';
/**
 * These are parts of translation keys: 'goes' gives `profile.deleteAccount.goesTitle` and
 * `goesBody`. A new entry needs both texts.
 */
const EFFECTS = ['goes', 'stays'] as const;

export function DeleteAccountScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const gate = useReauthenticationGate({
    actionLabel: t('profile.deleteAccount.action'),
    returnPath: '/(profile)/delete-account',
  });
  const [phrase, setPhrase] = useState('');
  const [reason, setReason] = useState('');
  const { running, attempt } = useSingleAttempt<'delete'>();

  const submit = () =>
    attempt('delete', async () => {
      // Capture the account before the request, since the session may belong to someone else by
      // the time the answer arrives.
      const account = captureAccount();
      const result = await submitAccountDeletionRequest({ reason });
      // After a change of account, stop without an alert, navigation or sign-out. Going on would
      // sign out the account that is current now, not the one that asked.
      if (!account.isCurrent()) return;
      // On failure the member stays here, signed in, with the phrase and the reason still filled
      // in, and can try again.
      if (!result.ok) return alertFailure(t('profile.deleteAccount.submitFailedTitle'), result.error);

      // Return to the tabs first. Otherwise, these screens would stay open below those of the next member.
      goHome(router);
      // The deletion request is already stored. So if signing out fails, still show the message of success.
      await signOut().catch((error: unknown) =>
        captureError(error, { feature: 'profile', action: 'signOutAfterDeletion' }),
      );
      // This waits until the sign-out has settled, whether or not it worked. The route changes
      // when OK is pressed, so the message can be read first.
      showAppAlert(t('profile.deleteAccount.successTitle'), t('profile.deleteAccount.successMessage'), [
        { text: t('common.ok'), onPress: () => router.replace(AUTH_ROUTES.signIn) },
      ]);
    });

  // This is the last step at which the member can back out: Cancel has no handler, so nothing is
  // sent.
  function askOnceMore() {
    showAppAlert(t('profile.deleteAccount.confirmTitle'), t('profile.deleteAccount.confirmMessage'), [
      { text: t('profile.deleteAccount.cancelButton'), style: 'cancel' },
      {
        text: t('profile.deleteAccount.confirmButton'),
        style: 'destructive',
        // The gate is passed a second time here, so the request itself depends on it and not just
        // the question before it.
        onPress: () => gate.ensureReauthenticated(() => void submit()),
      },
    ]);
  }

  function start() {
    // Spaces around the phrase are ignored but case counts: ' DELETE ' passes, 'delete' does not.
    // The button stays enabled for a wrong phrase, and pressing it explains what to type.
    if (phrase.trim() === CONFIRMATION_PHRASE) return gate.ensureReauthenticated(askOnceMore);
    showAppAlert(
      t('profile.deleteAccount.confirmationRequiredTitle'),
      t('profile.deleteAccount.confirmationRequiredBody', { text: CONFIRMATION_PHRASE }),
    );
  }

  return (
    <Screen
      title={t('profile.deleteAccount.title')}
      onBack={() => goBackOrHome(router)}
      testID="delete-account-screen"
    >
      {EFFECTS.map((effect) => (
        <Card key={effect}>
          <Text variant="cardTitle">{t(`profile.deleteAccount.${effect}Title`)}</Text>
          <Text variant="supporting" color="v3TextSecondary">
            {t(`profile.deleteAccount.${effect}Body`)}
          </Text>
        </Card>
      ))}
      <ReauthenticationGatePanel gate={gate} />
      <TextField
        label={t('profile.deleteAccount.phraseLabel', { text: CONFIRMATION_PHRASE })}
        value={phrase}
        onChangeText={setPhrase}
        autoCapitalize="characters"
        autoCorrect={false}
        testID="delete-account-phrase"
      />
      <TextField
        label={t('profile.deleteAccount.reasonLabel')}
        hint={t('profile.deleteAccount.reasonHint')}
        value={reason}
        onChangeText={setReason}
        multiline
        maxLength={2000}
        testID="delete-account-reason"
      />
      <OvActionButton
        tone="danger"
        label={t('profile.deleteAccount.title')}
        busy={running !== null}
        onPress={start}
        testID="delete-account-submit"
      />
    </Screen>
  );
}
