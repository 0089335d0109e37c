import { hasTranslation, t } from '@i18n/i18n';

import { trimToLowerCase } from '@/core/text/trim';
import { capitalizeWords } from '@/core/text/words';

const SYNONYMS: Record<string, string> = { series: 'event_series', music_festival: 'festival' };

export function labelForEntityRole(value: unknown): string | null {
  const role = trimToLowerCase(value);
  const key = `entityProfile.type.${SYNONYMS[role] ?? role}`;
  return hasTranslation(key) ? t(key) : capitalizeWords(role, '_') || null;
}
