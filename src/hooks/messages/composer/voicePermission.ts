import { DM_VOICE_COPY } from '@i18n/copy/messages';
import { t } from '@i18n/i18n';

import { captureError } from '@/core/telemetry/captureError';
import { canOpenAppSettings, openAppSettings } from '@/platform/app/appSettings';
import { showAppAlert } from '@/platform/feedback/alerts';
import type { CapturePermission } from '@/platform/media/camera/cameraTypes';
import { capturePermissions } from '@/platform/media/camera/capturePermissions';

export async function requestVoiceRecordingPermission(): Promise<CapturePermission> {
  const { microphone } = capturePermissions;
  try {
    const known = await microphone.read();
    return known.granted ? known : await microphone.request();
  } catch (error) {
    void captureError(error, {
      feature: 'dm',
      source: 'dmVoicePermission.requestVoiceRecordingPermission',
    });
    return { granted: false, canAskAgain: false };
  }
}

export function showVoicePermissionDeniedAlert({ canAskAgain, isMissing }: CapturePermission): void {
  const { permissionTitle, permissionBody: body, openSettings } = DM_VOICE_COPY;
  if (isMissing) showAppAlert(permissionTitle, t('dm.voice.noMicrophone'));
  else if (canAskAgain || !canOpenAppSettings) showAppAlert(permissionTitle, body);
  else {
    showAppAlert(permissionTitle, t('dm.voice.enableInSettings', { body }), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: openSettings, onPress: () => void openAppSettings() },
    ]);
  }
}
