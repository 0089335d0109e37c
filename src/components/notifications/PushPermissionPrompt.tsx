import { OvActionButton } from '@design/buttons/OvActionButton';
import { Dialog } from '@design/overlays/Dialog';
import { getPushPermissionCopy } from '@i18n/copy/permissions';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isNativePushEnabled, type PushPermissionState } from '@/services/notifications/pushPermission';

interface PushPermissionPromptProps {
  visible: boolean;
  permissionState: PushPermissionState;
  onEnable: () => void;
  onDismiss: () => void;
}

export function PushPermissionPrompt({
  visible,
  permissionState,
  onEnable,
  onDismiss,
}: PushPermissionPromptProps) {
  useAppTranslation();
  if (!visible || !isNativePushEnabled()) return null;

  const copy = getPushPermissionCopy();
  return (
    <Dialog title={copy.title} message={copy.body} onClose={onDismiss} testID="push-permission-prompt">
      <OvActionButton
        label={permissionState === 'denied' ? copy.openSettings : copy.enable}
        onPress={onEnable}
        testID="push-permission-enable"
      />
      <OvActionButton
        tone="secondary"
        label={copy.notNow}
        onPress={onDismiss}
        testID="push-permission-dismiss"
      />
    </Dialog>
  );
}
