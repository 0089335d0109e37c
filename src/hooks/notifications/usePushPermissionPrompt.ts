import { useCallback, useEffect, useRef, useState } from 'react';

import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { captureError } from '@/core/telemetry/captureError';
import { registerPushToken } from '@/services/notifications/pushDevice';
import {
  getPushPermissionState,
  isNativePushEnabled,
  openSystemNotificationSettings,
  type PushPermissionState,
  requestPushPermission,
} from '@/services/notifications/pushPermission';
import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';

async function readPermissionForOwner(): Promise<PushPermissionState | undefined> {
  const owner = captureAccount();
  try {
    const state = await getPushPermissionState();
    return owner.isCurrent() ? state : undefined;
  } catch (error) {
    if (owner.isCurrent()) captureError(error, { feature: 'notifications', action: 'read_push_permission' });
    return undefined;
  }
}

/** The app's own card, shown before the system's permission dialog. */
export function usePushPermissionPrompt() {
  const [visible, setVisible] = useState(false);
  const [permissionState, setPermissionState] = useState<PushPermissionState>('undetermined');
  const pendingCompletion = useRef<(() => void) | undefined>(undefined);

  const handleDismiss = useCallback(() => {
    pendingCompletion.current = undefined;
    setVisible(false);
  }, []);

  const complete = useCallback(() => {
    const completion = pendingCompletion.current;
    handleDismiss();
    completion?.();
  }, [handleDismiss]);

  const refreshPermissionState = useCallback(
    () =>
      readPermissionForOwner().then((state) => {
        if (state) setPermissionState(state);
        return state;
      }),
    [],
  );

  useEffect(() => {
    void refreshPermissionState();
    return subscribeToAccountChange(() => {
      handleDismiss();
      setPermissionState('undetermined');
      void refreshPermissionState();
    });
  }, [handleDismiss, refreshPermissionState]);

  /** Returns whether the device already gets pushes. */
  const promptIfNeeded = useCallback(
    async (onEnabled?: () => void) => {
      const owner = captureAccount();
      if (!owner.userId || !isNativePushEnabled()) return false;
      if (onEnabled) pendingCompletion.current = onEnabled;

      const state = await refreshPermissionState();
      if (!owner.isCurrent()) return false;

      const isRegistered = state === 'granted' && (await registerPushToken()) !== null;
      if (!owner.isCurrent()) return false;
      if (isRegistered) complete();
      else if (state) setVisible(true);
      else pendingCompletion.current = undefined;
      return isRegistered;
    },
    [complete, refreshPermissionState],
  );

  const handleEnable = useCallback(async (): Promise<PushPermissionState> => {
    const owner = captureAccount();
    if (!owner.userId || !isNativePushEnabled()) return 'undetermined';

    let state: PushPermissionState = 'undetermined';
    try {
      state = await getPushPermissionState();
      if (!owner.isCurrent()) return 'undetermined';

      // After a refusal, the system doesn't show its dialog again, so open the settings.
      if (state === 'denied') await openSystemNotificationSettings();
      else if (state === 'undetermined') state = await requestPushPermission();
      if (!owner.isCurrent()) return 'undetermined';

      setPermissionState(state);
      if (state === 'denied') handleDismiss();
      // If the device couldn't be registered, keep the card open for a retry.
      if (state !== 'granted' || !(await registerPushToken()) || !owner.isCurrent()) return state;
      complete();
      await useNotificationSettingsStore.getState().updateSettings({ pushNotifications: true });
    } catch (error) {
      if (!owner.isCurrent()) return 'undetermined';
      captureError(error, { feature: 'notifications', action: 'request_push_permission' });
    }
    return state;
  }, [complete, handleDismiss]);

  return { visible, permissionState, refreshPermissionState, promptIfNeeded, handleEnable, handleDismiss };
}
