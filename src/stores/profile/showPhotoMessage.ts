import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';

import { useProfileStore } from './useProfileStore';

/**
 * Shows the result of saving a profile photo, such as that it is in review. A toast would disappear before the member
 * has read it. The photo is often approved by the time they close the alert, so the profile is then read again.
 */
export function showPhotoMessage(message: string): void {
  showAppAlert(message, undefined, [
    { text: t('common.ok'), onPress: () => void useProfileStore.getState().reloadProfile() },
  ]);
}
