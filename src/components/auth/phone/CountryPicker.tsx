import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { ChoiceSheet } from '@design/forms/ChoiceSheet';
import { AuthOnboardingLayout } from '@design/tokens/authOnboarding';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getCollator } from '@/core/time/formatters';
import { findPhoneCountry, getPhoneCountries, type PhoneCountry } from '@/domain/auth/phoneNumbers';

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
        accessibilityLabel={t('common.labelled', { label: t('auth.phoneCountry'), value: describe(country) })}
        trailingIcon="chevron-down"
        onPress={() => setIsOpen(true)}
        style={styles.button}
        testID="phone-country-picker-button"
      />
      <ChoiceSheet
        visible={isOpen}
        title={t('auth.phoneCountry')}
        choices={countries.map((option) => ({
          value: option.code,
          label: describe(option),
          testID: `phone-country-option-${option.code}`,
        }))}
        value={country.code}
        onChange={(code) => onChoose(findPhoneCountry(code) ?? country)}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: AuthOnboardingLayout.controlMinHeight, borderRadius: 15 },
});
