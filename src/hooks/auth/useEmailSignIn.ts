import { useRouter } from 'expo-router';
import { useState } from 'react';

import { closeSoftKeyboard } from '@design/keyboard/softKeyboard';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isSupabaseConfigured } from '@/core/backend/client';
import { currentSessionOwnerId } from '@/core/session/account';
import { isValidEmail } from '@/domain/auth/credentials';
import {
  type AuthMessageContext,
  describeAuthFailure,
  localizeAuthServiceMessage,
} from '@/domain/auth/errors/messageCopy';
import { FAILURE_TEXT_BY_ACTION } from '@/domain/auth/errors/serviceErrors';
import { ACCOUNT_SWITCH_FAILED_MESSAGE } from '@/domain/auth/errors/serviceMessages';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { scheduleBiometricEnrollmentOffer } from '@/services/auth/biometrics/biometricEnrollment';
import { grantBiometricSessionUnlock } from '@/services/auth/biometrics/biometricUnlock';
import {
  sendSupabaseMagicLink,
  signInWithEmailPassword,
  signUpWithEmail,
  verifyEmailSignInOtp,
} from '@/services/auth/methods/emailSignIn';
import { getOtpCooldownSeconds } from '@/services/auth/methods/otpCooldown';
import { sendPasswordResetEmail, verifyRecoveryOtp } from '@/services/auth/recovery/passwordRecovery';
import { leaveSignIn } from '@/services/shell/navigation/leaveScreen';
import { abortAuthSessionOnEmailMismatch } from '@/stores/auth/accountSwitchGuard';
import { completeAuthSessionAfterSignIn } from '@/stores/auth/completeSession';

import { useOtpCountdown } from './useOtpCountdown';

export type EmailMode = 'signin' | 'signup' | 'reset';

export type EmailFeedback =
  | { kind: 'sent' | 'cooldown' | 'already_registered' | 'account_not_found' }
  | { kind: 'error'; message: string };

const SENDERS = { signin: sendSupabaseMagicLink, signup: signUpWithEmail, reset: sendPasswordResetEmail };

const failure = (message: string): EmailFeedback => ({ kind: 'error', message });

export function useEmailSignIn(mode: EmailMode) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  // Kept in the address, because a phone's browser may reload the page while the member reads the e-mail.
  const sentTo = useRouteParam('sentTo');
  const [email, setEmail] = useState(sentTo ?? '');
  const [password, setPassword] = useState('');
  const [feedback, setFeedback] = useState<EmailFeedback | null>(sentTo ? { kind: 'sent' } : null);
  const { countdown, startCountdown } = useOtpCountdown(email);
  const [codesSent, setCodesSent] = useState(sentTo ? 1 : 0);
  const { running, attempt } = useSingleAttempt<'send' | 'password' | 'code'>();

  async function send(): Promise<EmailFeedback> {
    if (getOtpCooldownSeconds(email) > 0) return { kind: 'cooldown' };

    const result = await SENDERS[mode](email);
    if (result.ok || result.mode === 'rate_limited') {
      startCountdown(result.ok ? undefined : result.retryAfterSeconds);
      if (result.ok) {
        setCodesSent((count) => count + 1);
        // The router sets the parameters of the visible screen, which may be another one by now.
        if (isInSight()) router.setParams({ intent: mode, sentTo: email });
      }
      return { kind: result.ok ? 'sent' : 'cooldown' };
    }
    // The response got lost, but the e-mail may have been sent. So show the code form.
    if (result.mode === 'unanswered') setCodesSent((count) => count + 1);
    if (result.mode === 'already_registered' || result.mode === 'account_not_found')
      return { kind: result.mode };
    return failure(localizeAuthServiceMessage(result.message, t, 'magic_link_send'));
  }

  async function signIn(): Promise<EmailFeedback | null> {
    if (password.trim() === '') return failure(t('auth.enterPasswordToContinue'));

    const result = await signInWithEmailPassword(email, password);
    if (!result.ok) return failure(localizeAuthServiceMessage(result.message, t, 'password_sign_in'));

    return (await abortAuthSessionOnEmailMismatch(email))
      ? enterApp()
      : failure(localizeAuthServiceMessage(ACCOUNT_SWITCH_FAILED_MESSAGE, t));
  }

  async function enterApp(): Promise<EmailFeedback | null> {
    const { superseded, profileBootstrapFailed, route } = await completeAuthSessionAfterSignIn();
    if (superseded) return null;

    if (!profileBootstrapFailed) {
      const userId = currentSessionOwnerId();
      if (!userId) return failure(t('auth.profileBootstrapFailed'));
      grantBiometricSessionUnlock(userId);
      if (route) scheduleBiometricEnrollmentOffer(userId);
    }
    leaveSignIn(router, route);
    return null;
  }

  async function verifyCode(code: string): Promise<string | undefined> {
    let problem: string | undefined;
    await attempt('code', async () => {
      const result = await (mode === 'reset' ? verifyRecoveryOtp : verifyEmailSignInOtp)(email, code);
      if (!result.ok) problem = describeAuthFailure(result, t);
      else if (mode === 'reset') router.replace(AUTH_ROUTES.resetPassword);
      else setFeedback(await enterApp());
    });
    return problem;
  }

  function forgetSent() {
    setFeedback(null);
    setCodesSent(0);
    if (sentTo) router.setParams({ sentTo: undefined });
  }

  function submit(
    kind: 'send' | 'password',
    work: () => Promise<EmailFeedback | null>,
    context: AuthMessageContext,
  ) {
    closeSoftKeyboard();
    return attempt(kind, async () => {
      if (!isValidEmail(email)) return setFeedback(failure(t('auth.invalidEmail')));
      if (!isSupabaseConfigured()) return setFeedback(failure(t('auth.signInUnavailable')));

      setFeedback(null);
      setFeedback(
        await work().catch(() => failure(localizeAuthServiceMessage(FAILURE_TEXT_BY_ACTION[context], t))),
      );
    });
  }

  return {
    email,
    password,
    feedback,
    countdown,
    running,
    setPassword,
    setEmail(typed: string) {
      setEmail(typed);
      forgetSent();
    },
    clearFeedback: forgetSent,
    isCodeSent: codesSent > 0,
    /** Increases with each code sent, so that the code form starts empty again. */
    codesSent,
    verifyCode,
    onSend: () => submit('send', send, 'magic_link_send'),
    onPasswordSignIn: () => submit('password', signIn, 'password_sign_in'),
  };
}
