import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { TextField } from '@design/forms/TextField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useBackWithinSignIn } from '@/hooks/auth/useBackWithinSignIn';
import { useFinishSignIn } from '@/hooks/auth/useFinishSignIn';
import { usePhoneCodeSender } from '@/hooks/auth/usePhoneCodeSender';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { verifyPhoneSignInOtp } from '@/services/auth/methods/phoneSignIn';

import { AuthSceneLayout } from '../frame/AuthSceneLayout';

const CODE_LENGTH = 6;

/** `phone` is in E.164 form, and has just been sent a code. */
export function PhoneOtpScreen({ phone }: { phone: string }) {
  const { t } = useAppTranslation();
  const leave = useBackWithinSignIn('/(auth)/phone');
  const finishSignIn = useFinishSignIn();
  const [code, setCode] = useState('');
  const { countdown, isSending, error, setFailure, sendCode } = usePhoneCodeSender(phone, () => setCode(''));
  const { running, attempt } = useSingleAttempt<'verify'>();
  const isVerifying = running !== null;

  const verify = (typed: string) =>
    attempt('verify', async () => {
      const result = await verifyPhoneSignInOtp(phone, typed);
      if (!result.ok) return setFailure(result.message);
      await finishSignIn().catch(() => setFailure(t('auth.temporaryServiceFailureGeneric')));
    });

  function type(text: string) {
    const digits = text.replace(/\D/g, '').slice(0, CODE_LENGTH);
    if (digits === code) return;
    setCode(digits);
    setFailure(null);
    if (digits.length === CODE_LENGTH) void verify(digits);
  }

  return (
    <AuthSceneLayout
      keyboardAware
      showLegalFooter={false}
      title={t('auth.phoneCode.title')}
      subtitle={t('auth.phoneCode.subtitle', { phone })}
      footer={
        <>
          <AuthButton
            label={t('auth.phoneCode.verify')}
            busy={isVerifying}
            disabled={code.length < CODE_LENGTH}
            onPress={() => verify(code)}
          />
          <AuthButton
            variant="secondary"
            label={
              countdown > 0 ? t('auth.retryInSeconds', { seconds: countdown }) : t('auth.phoneCode.resend')
            }
            busy={isSending}
            disabled={countdown > 0 || isVerifying}
            onPress={sendCode}
          />
          <GhostButton label={t('auth.phoneCode.changeNumber')} disabled={isVerifying} onPress={leave} />
        </>
      }
    >
      <TextField
        accessibilityLabel={t('auth.phoneCode.label')}
        placeholder={'•'.repeat(CODE_LENGTH)}
        value={code}
        error={error}
        onChangeText={type}
        autoFocus
        inputMode="numeric"
        autoComplete="one-time-code"
        inputStyle={styles.code}
        testID="phone-code-input"
      />
    </AuthSceneLayout>
  );
}

const styles = StyleSheet.create({
  code: { minHeight: 68, fontSize: 30, letterSpacing: 12, textAlign: 'center' },
});
