import { useEffect, useReducer } from 'react';

import { SECOND_MS } from '@/core/time/durations';
import { getOtpCooldownSeconds, startOtpCooldown } from '@/services/auth/methods/otpCooldown';

export function useOtpCountdown(recipient: string | null) {
  const [tick, redraw] = useReducer((count: number) => count + 1, 0);
  const countdown = recipient ? getOtpCooldownSeconds(recipient) : 0;
  const isCounting = countdown > 0;

  useEffect(() => {
    if (!isCounting) return;
    const timer = setTimeout(redraw, SECOND_MS);
    return () => clearTimeout(timer);
  }, [isCounting, tick]);

  function startCountdown(seconds?: number) {
    if (recipient) startOtpCooldown(recipient, seconds);
    redraw();
  }

  return { countdown, startCountdown };
}
