import { ChipGroup } from '@design/choices/ChipGroup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PROFILE_CULTURE_OPTIONS } from '@/domain/onboarding/profileOptions';
import { localizeCultureLabel } from '@/domain/profile/display/cultureLabel';
import { listProfileLanguageOptions } from '@/domain/profile/display/profileLanguages';
import {
  culturePreferenceIdsEqual,
  resolveCulturePreferenceLabel,
} from '@/domain/profile/taste/taxonomyLabels';
import type { FanPassportEditor } from '@/hooks/profile/useFanPassportEditor';

export function LanguagesSection({ draft: { languages, cultures }, edit }: FanPassportEditor) {
  const { t } = useAppTranslation();

  function toggleLanguage(code: string, { label }: { label: string }) {
    const others = languages.filter((language) => language.code !== code);
    const isAdded = others.length === languages.length;
    edit({ languages: isAdded ? [...others, { code, label, isPrimary: others.length === 0 }] : others });
  }

  function toggleCulture(id: string) {
    const others = cultures.filter((culture) => !culturePreferenceIdsEqual(culture.id, id));
    const isAdded = others.length === cultures.length;
    edit({ cultures: isAdded ? [...others, resolveCulturePreferenceLabel(id)] : others });
  }

  return (
    <>
      <ChipGroup
        title={t('profile.fanPassportEdit.languages')}
        choices={listProfileLanguageOptions(t).map(({ code, label }) => ({ value: code, label }))}
        values={languages.map(({ code }) => code)}
        onToggle={toggleLanguage}
      />
      <ChipGroup
        title={t('profile.fanPassportEdit.culturePreferences')}
        choices={PROFILE_CULTURE_OPTIONS.map((culture) => ({
          value: culture.id,
          label: localizeCultureLabel(culture, t),
        }))}
        values={PROFILE_CULTURE_OPTIONS.map(({ id }) => id).filter((id) =>
          cultures.some((culture) => culturePreferenceIdsEqual(culture.id, id)),
        )}
        onToggle={toggleCulture}
      />
    </>
  );
}
