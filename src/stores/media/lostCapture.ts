import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';
import { type LostCapture, takeLostCapture } from '@/platform/media/lostCapture';

import { showToast } from '../shell/useAppToastStore';

async function save(capture: LostCapture) {
  const outcome = await capture.save().catch(() => 'failed');
  if (outcome === 'saved') showToast(t('create.lostCapture.saved'));
  else
    showToast(
      t(
        outcome === 'permission_denied'
          ? 'eventShareSheet.photoPermissionDenied'
          : 'create.lostCapture.failed',
      ),
    );
}

/** The screen that the photo was meant for is gone, but from the gallery the member can choose it again. */
export async function offerLostCapture(): Promise<void> {
  const capture = await takeLostCapture();
  if (!capture) return;
  showAppAlert(t('create.lostCapture.title'), t('create.lostCapture.body'), [
    { text: t('common.notNow'), style: 'cancel' },
    { text: t('common.save'), onPress: () => void save(capture) },
  ]);
}
