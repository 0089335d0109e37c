import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';

export function showFanEnergySettingInfo(): void {
  const body = [
    t('settings.fanEnergyInfo.signals'),
    t('settings.fanEnergyInfo.identity'),
    t('settings.fanEnergyInfo.accuracy'),
  ];
  showAppAlert(t('settings.fanEnergyInfoTitle'), body.join('\n\n'), [{ text: t('common.ok') }]);
}

export function showUpForRandomSettingInfo(): void {
  showAppAlert(t('copy.MODE_COPY.upForRandom.title'), t('settings.upForRandom.infoBody'), [
    { text: t('common.ok') },
  ]);
}
