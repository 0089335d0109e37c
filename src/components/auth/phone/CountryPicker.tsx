import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { ListRow } from '@design/surfaces/ListRow';
import { AuthOnboardingLayout } from '@design/tokens/authOnboarding';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getCollator } from '@/core/time/formatters';
import { getPhoneCountries, type PhoneCountry } from '@/domain/auth/phoneNumbers';

export function CountryPicker({
  country,
  onChoose,
}: {
  country: PhoneCountry;
  onChoose: (country: PhoneCountry) => void;
}) {
  const { t, language } = useAppTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const describe = ({ name, callingCode }: PhoneCountry) => `${translateKnownCopy(name, t)} (${callingCode})`;
  const countries = [...getPhoneCountries()].sort((a, b) =>
    getCollator(language).compare(describe(a), describe(b)),
  );

  return (
    <>
      <OvChip
        label={`${country.callingCode} ${country.code}`}
        accessibilityLabel={`${t('auth.phoneCountry')}: ${describe(country)}`}
        trailingIcon="chevron-down"
        onPress={() => setIsOpen(true)}
        style={styles.button}
        testID="phone-country-picker-button"
      />
      <BottomSheet
        visible={isOpen}
        title={t('auth.phoneCountry')}
        heightRatio={0.7}
        onClose={() => setIsOpen(false)}
      >
        {countries.map((option) => (
          <ListRow
            key={option.code}
            role="radio"
            title={describe(option)}
            selected={option.code === country.code}
            onPress={() => {
              onChoose(option);
              setIsOpen(false);
            }}
            testID={`phone-country-option-${option.code}`}
          />
        ))}
      </BottomSheet>
    </>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: AuthOnboardingLayout.controlMinHeight, borderRadius: 15 },
});
