import { useEffect, useReducer, useState } from 'react';

import { AUTH_REAUTHENTICATION_COPY } from '@i18n/copy/auth';
import { t } from '@i18n/i18n';

import { isSupabaseConfigured } from '@/core/backend/client';
import { getAuthSession, useAuthSessionStore } from '@/core/session/sessionStore';
import { describeAuthFailure } from '@/domain/auth/errors/messageCopy';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { showAppAlert } from '@/platform/feedback/alerts';
import {
  beginReauthentication,
  type ReauthenticationReturnPath,
  toReauthQueryFlag,
  verifyReauthenticationOtp,
} from '@/services/auth/recovery/reauthentication';
import {
  hydrateReauthenticationAuthority,
  isReauthenticationSatisfied,
  peekReauthenticationAuthority,
} from '@/services/auth/recovery/reauthenticationAuthority';

interface GateOptions {
  actionLabel?: string;
  /** The link in the e-mail opens this path. */
  returnPath: ReauthenticationReturnPath;
}

export function useReauthenticationGate({ actionLabel, returnPath }: GateOptions) {
  const action = actionLabel ?? t('auth.reauth.thisAction');
  const { userId, email } = useAuthSessionStore((state) => state.session);
  const hasReturnedFromLink = toReauthQueryFlag(useRouteParam('reauth'));
  const [, lookAgain] = useReducer((count: number) => count + 1, 0);
  const [codesSent, setCodesSent] = useState(0);
  const [hasCode, setHasCode] = useState(false);
  const { running, attempt } = useSingleAttempt<'send' | 'verify'>();

  const requiresReauthentication = Boolean(email) && isSupabaseConfigured();
  const reauthVerified = isReauthenticationSatisfied(userId);
  const expiresAt = reauthVerified ? peekReauthenticationAuthority()?.expiresAt : undefined;

  useEffect(() => {
    let isShown = true;
    void hydrateReauthenticationAuthority()
      .catch(() => undefined)
      .then(() => isShown && lookAgain());
    return () => void (isShown = false);
  }, [userId, hasReturnedFromLink]);

  useEffect(() => {
    if (expiresAt === undefined) return undefined;
    const timer = setTimeout(lookAgain, Math.max(expiresAt - Date.now() + 1, 1));
    return () => clearTimeout(timer);
  }, [expiresAt]);

  const sendReauthentication = () =>
    attempt('send', async () => {
      const result = await beginReauthentication(returnPath);
      const isUnanswered = !result.ok && result.mode === 'unanswered';
      // After a lost response, the e-mail may have been sent.
      if (result.ok || isUnanswered) {
        setHasCode(true);
        setCodesSent((count) => count + 1);
      }
      if (result.ok)
        return showAppAlert(t('auth.reauth.checkEmailTitle'), t('auth.reauth.checkEmailBody', { action }));
      const title = t(isUnanswered ? 'errors.unansweredTitle' : 'auth.reauth.sendFailedTitle');
      return showAppAlert(title, describeAuthFailure(result, t));
    });

  async function verifyCode(code: string): Promise<string | undefined> {
    let problem: string | undefined;
    await attempt('verify', async () => {
      const result = await verifyReauthenticationOtp(email ?? '', code);
      if (!result.ok) problem = describeAuthFailure(result, t);
      else setHasCode(false);
    });
    return problem;
  }

  /** After verifying, the member must start the action again. */
  function ensureReauthenticated(run: () => void): void {
    const current = getAuthSession().userId;
    if (
      current &&
      current === userId &&
      (!requiresReauthentication || isReauthenticationSatisfied(current))
    ) {
      return run();
    }
    showAppAlert(AUTH_REAUTHENTICATION_COPY.title, t('auth.reauth.verifyBefore', { action }), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: AUTH_REAUTHENTICATION_COPY.primaryCta, onPress: () => void sendReauthentication() },
    ]);
  }

  return {
    action,
    requiresReauthentication,
    reauthVerified,
    sendingReauth: running === 'send',
    isVerifying: running === 'verify',
    hasCode,
    /** Increases with each code sent, so that the code form starts empty again. */
    codesSent,
    /** For a code that was sent before the app or the screen was closed. */
    enterCode: () => setHasCode(true),
    sendReauthentication,
    verifyCode,
    ensureReauthenticated,
  };
}

export type ReauthenticationGate = ReturnType<typeof useReauthenticationGate>;
