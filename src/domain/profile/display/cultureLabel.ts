/*
 * Shows a culture's translated name if its id has a translation, and otherwise the label stored
 * with it.
 */
import { hasTranslation } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import type { ProfileCulture } from '../profile';

export function localizeCultureLabel({ id, label }: ProfileCulture, t: Translate): string {
  const key = `onboarding.languageCulture.cultureOptions.${id}`;
  return hasTranslation(key) ? t(key) : label;
}
