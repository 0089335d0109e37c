/*
 * Shows an explanation of a setting in an alert with one button; the texts are looked up at each
 * call, not on import.
 */
import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';

export function showFanEnergySettingInfo(): void {
  showAppAlert(t('settings.fanEnergyInfoTitle'), t('settings.fanEnergyInfoBody'), [{ text: t('common.ok') }]);
}

export function showUpForRandomSettingInfo(): void {
  showAppAlert(t('settings.upForRandomTitle'), t('settings.upForRandom.infoBody'), [
    { text: t('common.ok') },
  ]);
}
