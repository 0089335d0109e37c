import { useState } from 'react';
import { View } from 'react-native';

import { BottomSheet } from '@design/overlays/BottomSheet';
import { ListRow } from '@design/surfaces/ListRow';
import { listAppLanguageOptions } from '@i18n/languageOptions';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useLocaleStore } from '@/stores/settings/useLocaleStore';

export function LanguageRow() {
  const { t, language } = useAppTranslation();
  const setLanguage = useLocaleStore((state) => state.setLanguage);
  const [isChoosing, setChoosing] = useState(false);
  const options = listAppLanguageOptions(t);

  function choose(code: string) {
    setChoosing(false);
    void setLanguage(code);
  }

  return (
    <>
      <ListRow
        icon="language-outline"
        title={t('profileTab.language')}
        value={options.find(({ code }) => code === language)?.nativeLabel}
        onPress={() => setChoosing(true)}
        testID="profile-language"
      />
      <BottomSheet visible={isChoosing} title={t('profileTab.language')} onClose={() => setChoosing(false)}>
        <View role="radiogroup">
          {options.map(({ code, label, nativeLabel }) => (
            <ListRow
              key={code}
              title={nativeLabel}
              subtitle={label === nativeLabel ? null : label}
              selected={code === language}
              onPress={() => choose(code)}
            />
          ))}
        </View>
      </BottomSheet>
    </>
  );
}
