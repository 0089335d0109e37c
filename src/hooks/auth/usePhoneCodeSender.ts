import { useRef, useState } from 'react';

import { closeSoftKeyboard } from '@design/keyboard/softKeyboard';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeAuthServiceMessage } from '@/domain/auth/errors/messageCopy';
import { mapPhoneAuthUserFacingMessage } from '@/domain/auth/errors/phoneErrors';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { sendPhoneSignInOtp } from '@/services/auth/methods/phoneSignIn';

import { useOtpCountdown } from './useOtpCountdown';

/** `phone` is in E.164 format, or null while the typed number isn't valid. */
export function usePhoneCodeSender(phone: string | null, onSent?: (phone: string) => void) {
  const { t } = useAppTranslation();
  const { countdown, startCountdown } = useOtpCountdown(phone);
  const { running, attempt } = useSingleAttempt<'send'>();
  const [failure, setFailure] = useState<string | null>(null);
  const unanswered = useRef<string | null>(null);
  const isInSight = useInSight();

  async function send() {
    if (countdown > 0) return;
    if (!phone) return setFailure(mapPhoneAuthUserFacingMessage({ mode: 'validation' }));

    setFailure(null);
    const result = await sendPhoneSignInOtp(phone);
    if (result.ok || result.mode === 'rate_limited')
      startCountdown(result.ok ? undefined : result.retryAfterSeconds);
    // The previous request may have got no response. If this request is now refused as too soon, the previous one did
    // send a code.
    const isSent = result.ok || (result.mode === 'rate_limited' && unanswered.current === phone);
    if (isSent) return isInSight() ? onSent?.(phone) : undefined;
    if (result.mode === 'unanswered') unanswered.current = phone;
    setFailure(result.message);
  }

  return {
    countdown,
    isSending: running !== null,
    error: failure && localizeAuthServiceMessage(failure, t, 'generic'),
    setFailure,
    sendCode() {
      closeSoftKeyboard();
      return attempt('send', send);
    },
  };
}
