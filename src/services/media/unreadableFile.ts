import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';

export function explainUnreadableFile(): void {
  showAppAlert(t('create.draftMedia.notPickedTitle'), t('messaging.videoFailedBody'));
}
