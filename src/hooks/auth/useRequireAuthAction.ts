import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { t } from '@i18n/i18n';

import { trackAuthPromptShown } from '@/core/analytics/events';
import { ensureBackendAuthSession } from '@/core/backend/authCheck';
import type { UnknownRecord } from '@/core/values/read';
import { type AuthActionType, buildPendingAction } from '@/domain/auth/pendingAction';
import { getAuthPromptCopy } from '@/domain/auth/promptCopy';
import { showAppAlert } from '@/platform/feedback/alerts';
import { setPendingAuthAction } from '@/services/auth/resume/pendingActions';

export type ProtectedActionOptions = {
  actionType?: AuthActionType;
  targetId?: string;
  payload?: UnknownRecord;
  /** A name for the button. After signing in, a `useResumedPress` with the same name continues the action. */
  press?: string;
  /** The path of the screen that the action opens. Once the guest has signed in, the app opens it. */
  opens?: string;
  title?: string;
  message?: string;
};

/** `requireAuthAction` returns null if the action didn't run. */
export function useRequireAuthAction() {
  const router = useRouter();

  const requireAuthAction = useCallback(
    async <T>(action: () => T | Promise<T>, options: ProtectedActionOptions = {}): Promise<T | null> => {
      const session = await ensureBackendAuthSession();
      if (session.ok) return action();
      if (session.error.code !== 'AUTH_REQUIRED') {
        showAppAlert(t('errors.couldNotLoad'));
        return null;
      }

      const { actionType = 'rsvp', targetId, payload, press, opens } = options;
      const copy = getAuthPromptCopy(actionType);
      const intent = {
        intentTitle: options.title ?? copy.title,
        intentMessage: options.message ?? copy.message,
      };
      const pending = buildPendingAction(actionType, targetId, { ...payload, ...intent, press, opens });
      // If the device's storage is full, the guest can still sign in, but the action isn't resumed.
      await setPendingAuthAction(pending).catch(() => undefined);
      trackAuthPromptShown(actionType);
      router.push({ pathname: '/(auth)/action-prompt', params: { actionType } });
      return null;
    },
    [router],
  );

  return { requireAuthAction };
}
