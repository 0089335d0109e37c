import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  findPhoneCountry,
  formatPhoneNumberAsYouType,
  getDefaultPhoneCountry,
  readNationalDigits,
  toE164PhoneNumber,
} from '@/domain/auth/phoneNumbers';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { usePhoneCodeSender } from '@/hooks/auth/usePhoneCodeSender';

import { AuthSceneLayout } from '../frame/AuthSceneLayout';
import { CountryPicker } from './CountryPicker';
import { KEYBOARD_DONE_ACCESSORY_ID, KeyboardDoneAccessory } from './KeyboardDoneAccessory';

export function PhoneSignInScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [countryCode, setCountryCode] = useState<string>();
  const country = findPhoneCountry(countryCode) ?? getDefaultPhoneCountry();
  const [number, setNumber] = useState('');
  const { countdown, isSending, error, setFailure, sendCode } = usePhoneCodeSender(
    toE164PhoneNumber(country.code, number),
    (phone) => router.push({ pathname: '/(auth)/phone-otp', params: { phone, country: country.code } }),
  );
  const idleLabel =
    countdown > 0 ? t('auth.retryInSeconds', { seconds: countdown }) : t('auth.phoneSendCode');

  function type(text: string) {
    const digits = readNationalDigits(country, text);
    // Deleting the closing bracket also deletes the digit before it. Otherwise, the formatter would put the
    // bracket straight back.
    const hasDeletedBracket = number === `${text})`;
    setNumber(formatPhoneNumberAsYouType(country.code, hasDeletedBracket ? digits.slice(0, -1) : digits));
    setFailure(null);
  }

  return (
    <AuthSceneLayout
      keyboardAware
      title={t('auth.phoneSignInTitle')}
      subtitle={t('auth.phoneSignInSubtitle')}
      brandMarkTestID="phone-sign-in-ov-mark"
      legalFooterTestID="phone-sign-in-legal-footer"
      footer={
        <>
          <AuthButton
            label={isSending ? t('auth.sending') : idleLabel}
            busy={isSending}
            disabled={countdown > 0}
            onPress={sendCode}
            testID="phone-send-code-button"
          />
          <GhostButton
            label={t('auth.backToSignInOptions')}
            disabled={isSending}
            onPress={() => router.replace(AUTH_ROUTES.signIn)}
          />
        </>
      }
    >
      <View style={styles.row}>
        <CountryPicker
          country={country}
          onChoose={(chosen) => {
            setCountryCode(chosen.code);
            setNumber('');
          }}
        />
        <TextField
          placeholder={t('auth.phoneNumberPlaceholder')}
          value={number}
          onChangeText={type}
          inputMode="tel"
          autoComplete="tel-national"
          returnKeyType="done"
          inputAccessoryViewID={KEYBOARD_DONE_ACCESSORY_ID}
          onSubmitEditing={sendCode}
          style={styles.number}
          testID="phone-number-input"
        />
      </View>
      <InlineError message={error} />
      <KeyboardDoneAccessory />
    </AuthSceneLayout>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  number: { flex: 1 },
});
