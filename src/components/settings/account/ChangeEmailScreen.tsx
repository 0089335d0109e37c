/*
 * Lets a member ask for a new email address, or for a first one if the account has none.
 * Submitting checks the text locally, then passes the gate, and only then sends the request. The
 * outcome lands in one of two states, an error at the field or a success notice, and editing the
 * text clears both.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { AUTH_CHANGE_EMAIL_COPY } from '@i18n/copy/auth';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { isValidEmail, normalizeAuthEmail } from '@/domain/auth/credentials';
import { describeAuthFailure } from '@/domain/auth/errors/messageCopy';
import { useReauthenticationGate } from '@/hooks/auth/useReauthenticationGate';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { requestEmailChange } from '@/services/auth/accountEmail';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { ReauthenticationGatePanel } from './ReauthenticationGatePanel';

export function ChangeEmailScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const current = useAuthSessionStore((state) => state.session.email);
  // returnPath is a plain string naming this screen's own route, so it must be changed along with
  // the route.
  const gate = useReauthenticationGate({
    actionLabel: t('settings.account.changingEmail'),
    returnPath: '/(profile)/change-email',
  });
  const [email, setEmail] = useState('');
  const [error, setError] = useState<string>();
  // Holds the address of the last successful request. While it's set, the notice is shown and the
  // button is disabled.
  const [sentTo, setSentTo] = useState<string>();
  const { running, attempt } = useSingleAttempt<'change'>();

  // An error or a notice belongs to the text that was submitted, so any edit removes it. This is
  // also what enables the button again after a success.
  function type(text: string) {
    setEmail(text);
    setError(undefined);
    setSentTo(undefined);
  }

  // The request gets the text as typed, while the notice shows the normalized form. A failed
  // result becomes a translated message at the field.
  const change = () =>
    attempt('change', async () => {
      const result = await requestEmailChange(email);
      if (result.ok) setSentTo(normalizeAuthEmail(email));
      else setError(describeAuthFailure(result, t));
    });

  // The checks go from cheap to costly, so a malformed or unchanged address never makes the member
  // sign in again. Both addresses are normalized before they're compared, so a difference that
  // normalizing removes doesn't count as a change. The callback keeps the email of the render in
  // which submit ran.
  function submit() {
    if (!isValidEmail(email)) setError(t('auth.service.invalidEmail'));
    else if (normalizeAuthEmail(email) === normalizeAuthEmail(current))
      setError(t('settings.account.sameEmail'));
    else gate.ensureReauthenticated(() => void change());
  }

  // The notice has two wordings, chosen by whether the account already had an address. The button
  // is also disabled while the field is blank, and spaces alone count as blank.
  return (
    <Screen
      title={AUTH_CHANGE_EMAIL_COPY.title}
      onBack={() => goBackOrHome(router)}
      testID="change-email-screen"
    >
      <Text variant="body" color="v3TextSecondary">
        {AUTH_CHANGE_EMAIL_COPY.subtitle}
      </Text>
      {current ? (
        <Text variant="supporting" color="v3TextMuted">
          {t('settings.account.currentEmail', { email: current })}
        </Text>
      ) : null}
      <ReauthenticationGatePanel gate={gate} />
      <TextField
        label={t('settings.account.newEmail')}
        value={email}
        error={error}
        onChangeText={type}
        onSubmitEditing={submit}
        inputMode="email"
        autoCapitalize="none"
        autoComplete="email"
        testID="change-email-input"
      />
      {sentTo ? (
        <Notice
          tone="success"
          message={t(`settings.account.${current ? 'emailSent' : 'firstEmailSent'}`, { email: sentTo })}
          testID="change-email-sent"
        />
      ) : null}
      <OvActionButton
        label={AUTH_CHANGE_EMAIL_COPY.primaryCta}
        busy={running !== null}
        disabled={!email.trim() || Boolean(sentTo)}
        onPress={submit}
        testID="change-email-submit"
      />
    </Screen>
  );
}
