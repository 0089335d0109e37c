/*
 * Builds the setting with an English description that fits its state, and the translated labels
 * for showing it, which are null when the setting is missing or off.
 */
import { t } from '@i18n/i18n';

import type { UpForRandomSetting } from './profile';

export function buildUpForRandomSetting(enabled: boolean): UpForRandomSetting {
  return {
    enabled,
    description: enabled ? 'Mix it up — more variety in recommendations' : 'Mix it up is off',
  };
}

export function buildUpForRandomUiContext(setting: UpForRandomSetting | null | undefined) {
  if (!setting?.enabled) return null;
  return {
    active: true,
    homeLabel: t('copy.MODE_COPY.upForRandom.homeActiveLabel'),
    headerCue: t('copy.MODE_COPY.upForRandom.headerCue'),
  };
}
