import { useEffect } from 'react';

import { usePushPermissionPrompt } from '@/hooks/notifications/usePushPermissionPrompt';

import { PushPermissionPrompt } from './PushPermissionPrompt';

/** Offers push notifications as soon as it is mounted, if the member doesn't get them yet. */
export function PushPermissionHost() {
  const { visible, permissionState, promptIfNeeded, handleEnable, handleDismiss } = usePushPermissionPrompt();
  useEffect(() => void promptIfNeeded(), [promptIfNeeded]);
  return (
    <PushPermissionPrompt
      visible={visible}
      permissionState={permissionState}
      onEnable={() => void handleEnable()}
      onDismiss={handleDismiss}
    />
  );
}
