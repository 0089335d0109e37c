import { ChoiceField } from '@design/forms/ChoiceField';
import { listAppLanguageOptions } from '@i18n/languageOptions';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useLocaleStore } from '@/stores/settings/useLocaleStore';

export function LanguageRow() {
  const { t, language } = useAppTranslation();
  const setLanguage = useLocaleStore((state) => state.setLanguage);

  return (
    <ChoiceField
      inGroup
      icon="language-outline"
      label={t('profileTab.language')}
      choices={listAppLanguageOptions(t).map(({ code, label, nativeLabel }) => ({
        value: code,
        label: nativeLabel,
        note: label === nativeLabel ? undefined : label,
      }))}
      value={language}
      onChange={(code) => void setLanguage(code)}
      testID="profile-language"
    />
  );
}
