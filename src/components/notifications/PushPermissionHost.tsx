import { useEffect } from 'react';

import { usePushPermissionPrompt } from '@/hooks/notifications/usePushPermissionPrompt';

import { PushPermissionPrompt } from './PushPermissionPrompt';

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
