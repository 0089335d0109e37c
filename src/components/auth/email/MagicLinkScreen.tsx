import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { TextField } from '@design/forms/TextField';
import { AuthOnboardingLayout } from '@design/tokens/authOnboarding';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useBackWithinSignIn } from '@/hooks/auth/useBackWithinSignIn';
import { type EmailMode, useEmailSignIn } from '@/hooks/auth/useEmailSignIn';
import { usePromisedEventTitle } from '@/hooks/auth/usePromisedEventTitle';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

import { AuthSceneLayout } from '../frame/AuthSceneLayout';
import { AuthPasswordInput } from '../password/AuthPasswordInput';
import { EmailCodeForm } from './EmailCodeForm';
import { EmailFeedbackNotice } from './EmailFeedbackNotice';

export function MagicLinkScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const leave = useBackWithinSignIn(AUTH_ROUTES.signIn);
  const intent = useRouteParam('intent');
  const [isResetting, setIsResetting] = useState(intent === 'reset');
  const passwordInput = useRef<TextInput>(null);

  const entryMode = intent === 'signup' ? 'signup' : 'signin';
  const mode = isResetting ? 'reset' : entryMode;
  const form = useEmailSignIn(mode);
  const isSignIn = mode === 'signin';
  const isBusy = form.running !== null;
  const eventTitle = usePromisedEventTitle();

  function switchMode(next: EmailMode) {
    form.clearFeedback();
    setIsResetting(next === 'reset');
    if (next !== 'reset') router.setParams({ intent: next });
  }

  return (
    <AuthSceneLayout
      keyboardAware
      badge={eventTitle && t('auth.email.forEvent', { event: eventTitle })}
      title={t(`auth.email.${mode}.title`)}
      subtitle={t(`auth.email.${mode}.subtitle`)}
      footer={
        <>
          {isSignIn && (
            <AuthButton
              variant={form.isCodeSent ? 'secondary' : 'primary'}
              label={t('common.signIn')}
              busy={form.running === 'password'}
              disabled={isBusy}
              onPress={form.onPasswordSignIn}
              testID="auth-password-submit"
            />
          )}
          <AuthButton
            variant={isSignIn || form.isCodeSent ? 'secondary' : 'primary'}
            label={t(form.isCodeSent ? 'auth.email.sendAgain' : `auth.email.${mode}.send`)}
            busy={form.running === 'send'}
            disabled={isBusy}
            onPress={form.onSend}
          />
          {!isResetting && (
            <GhostButton
              label={t(isSignIn ? 'auth.email.newHere' : 'auth.alreadyHaveAccountSignIn')}
              disabled={isBusy}
              onPress={() => switchMode(isSignIn ? 'signup' : 'signin')}
              testID="auth-email-switch"
            />
          )}
          <GhostButton
            label={t(isResetting ? 'auth.backToSignIn' : 'auth.backToSignInOptions')}
            disabled={isBusy}
            onPress={isResetting ? () => switchMode('signin') : leave}
          />
        </>
      }
    >
      <TextField
        label={t('auth.email.label')}
        placeholder={t('auth.email.placeholder')}
        icon="mail-outline"
        value={form.email}
        onChangeText={form.setEmail}
        inputMode="email"
        autoCapitalize="none"
        autoComplete="email"
        autoCorrect={false}
        returnKeyType={isSignIn ? 'next' : 'send'}
        onSubmitEditing={isSignIn ? () => passwordInput.current?.focus() : form.onSend}
        testID="auth-email-input"
      />
      {isSignIn && (
        <>
          <AuthPasswordInput
            ref={passwordInput}
            label={t('auth.password.label')}
            placeholder={t('auth.password.placeholder')}
            value={form.password}
            onChangeText={form.setPassword}
            returnKeyType="go"
            onSubmitEditing={form.onPasswordSignIn}
          />
          <GhostButton
            label={t('auth.password.forgot')}
            disabled={isBusy}
            onPress={() => switchMode('reset')}
            style={styles.forgot}
          />
        </>
      )}
      {form.feedback && (
        <EmailFeedbackNotice
          feedback={form.feedback}
          mode={mode}
          countdown={form.countdown}
          onSwitchMode={switchMode}
        />
      )}
      {form.isCodeSent && (
        <EmailCodeForm
          key={form.codesSent}
          isVerifying={form.running === 'code'}
          onVerify={form.verifyCode}
          buttonStyle={styles.verify}
          testID="auth-email"
        />
      )}
    </AuthSceneLayout>
  );
}

const styles = StyleSheet.create({
  forgot: { alignSelf: 'flex-end', marginTop: -10, paddingHorizontal: 0 },
  verify: { minHeight: AuthOnboardingLayout.controlMinHeight },
});
