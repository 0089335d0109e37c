import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';

/** For a photo or video that was chosen, and that the device could not hand over. */
export function explainUnreadableFile(): void {
  showAppAlert(t('create.draftMedia.notPickedTitle'), t('messaging.videoFailedBody'));
}
