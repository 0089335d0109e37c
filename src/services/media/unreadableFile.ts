import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';

/** Tells the member that the device couldn't read the chosen photo or video. */
export function explainUnreadableFile(): void {
  showAppAlert(t('create.draftMedia.notPickedTitle'), t('messaging.videoFailedBody'));
}
