/*
 * Sets a new password from two fields that must match. Pressing the button runs the local checks
 * first, then hands the change to the reauthentication gate, which gets it as a callback. A failed
 * check or a refused change ends up in one shared fault, shown under the field it names. A success
 * shows a toast and leaves the screen.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { Text } from '@design/text/Text';
import { AUTH_CHANGE_PASSWORD_COPY } from '@i18n/copy/auth';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isValidPassword } from '@/domain/auth/credentials';
import { useReauthenticationGate } from '@/hooks/auth/useReauthenticationGate';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { changePassword } from '@/services/auth/accountPassword';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { showToast } from '@/stores/shell/useAppToastStore';

import { ReauthenticationGatePanel } from './ReauthenticationGatePanel';

/**
 * Holds one fault at a time, tied to the field that shows it.
 */
type Fault = { field: 'password' | 'repeated'; message: string };

export function ChangePasswordScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  // This is a function, not a value, so it can be asked again after the request has finished.
  const isInSight = useInSight();
  const gate = useReauthenticationGate({
    actionLabel: t('settings.account.changingPassword'),
    returnPath: '/(profile)/change-password',
  });
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [fault, setFault] = useState<Fault>();
  const { running, attempt } = useSingleAttempt<'change'>();

  // The label 'change' makes `running` non-null during the attempt, which turns the button busy.
  const change = () =>
    attempt('change', async () => {
      const result = await changePassword(password);
      // A refusal from the service appears under the first field, and both entries stay as typed.
      if (!result.ok) return setFault({ field: 'password', message: result.message });
      showToast(t('settings.account.passwordChanged'));
      // The member may have left during the request. Going back then would close some other
      // screen, so the navigation is conditional while the toast is not.
      if (isInSight()) goBackOrHome(router);
    });

  function submit() {
    // Length comes before equality: a password that fails both checks gets just the first message.
    if (!isValidPassword(password)) {
      setFault({ field: 'password', message: t('auth.passwordMinLength') });
    } else if (password !== repeated) {
      setFault({ field: 'repeated', message: t('auth.passwordsMustMatch') });
    } else {
      gate.ensureReauthenticated(() => void change());
    }
  }

  // Typing in either field clears the fault, even one shown under the other field, because a
  // mismatch can be cured from both sides.
  function renderField(
    field: Fault['field'],
    label: string,
    value: string,
    onChange: (text: string) => void,
  ) {
    return (
      <TextField
        label={label}
        value={value}
        error={fault?.field === field ? fault.message : undefined}
        onChangeText={(text) => {
          onChange(text);
          setFault(undefined);
        }}
        secureTextEntry
        autoCapitalize="none"
        autoComplete="new-password"
        testID={`change-password-${field}`}
      />
    );
  }

  return (
    <Screen
      title={AUTH_CHANGE_PASSWORD_COPY.title}
      onBack={() => goBackOrHome(router)}
      testID="change-password-screen"
    >
      <Text variant="body" color="v3TextSecondary">
        {AUTH_CHANGE_PASSWORD_COPY.subtitle}
      </Text>
      <ReauthenticationGatePanel gate={gate} />
      {renderField('password', t('auth.reset.newPassword'), password, setPassword)}
      {renderField('repeated', t('auth.reset.confirmPassword'), repeated, setRepeated)}
      <OvActionButton
        label={AUTH_CHANGE_PASSWORD_COPY.primaryCta}
        busy={running !== null}
        disabled={!password || !repeated}
        onPress={submit}
        testID="change-password-submit"
      />
    </Screen>
  );
}
