/*
 * Lets the user mark languages and cultural preferences as two groups of chips. Both selections
 * live in the onboarding state, and a press toggles one entry there. The step is optional:
 * Continue is never disabled, and Skip does the same as Continue.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { hasTranslation } from '@i18n/i18n';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { onboardingLanguages, PROFILE_CULTURE_OPTIONS } from '@/domain/onboarding/profileOptions';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 7;

export function LanguageCultureScreen() {
  const { t } = useAppTranslation();
  const { state, toggleLanguage, toggleCulturePreference, goBack, goOn } = useOnboardingFlow(
    STEP,
    '/(onboarding)/vibe',
  );
  // Looks for the translation first, so that an option without one shows its own label and not a
  // raw key. A new option can therefore be added before its translations exist.
  const translateOr = (key: string, label: string) => (hasTranslation(key) ? t(key) : label);
  // Nothing is cleared here, so choices made before pressing Skip are kept.
  const leave = () => goOn('/(onboarding)/privacy');

  // The groups compare plain codes and ids, but each choice also carries its full object, because
  // the toggle functions take the whole language or culture. The value of a choice and the list of
  // selected values must use the same field, or no chip would show as selected.
  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.languageCulture'), step: STEP, onBack: goBack, onSkip: leave }}
      title={t('onboarding.languageCulture.title')}
      subtitle={t('onboarding.languageCulture.subtitle')}
      scrollTestID="onboarding-language-culture-scroll"
      footer={<AuthButton label={t('common.continue')} onPress={leave} />}
    >
      <ChipGroup
        title={t('onboarding.languageCulture.languages')}
        choices={onboardingLanguages.map((language) => ({
          value: language.code,
          label: translateOr(`language.profileLanguages.${language.code}`, language.label),
          language,
        }))}
        values={state.languages.map(({ code }) => code)}
        onToggle={(_, { language }) => toggleLanguage(language)}
      />
      <ChipGroup
        title={t('onboarding.languageCulture.culture')}
        choices={PROFILE_CULTURE_OPTIONS.map((culture) => ({
          value: culture.id,
          label: translateOr(`onboarding.languageCulture.cultureOptions.${culture.id}`, culture.label),
          culture,
        }))}
        values={state.culturePreferences.map(({ id }) => id)}
        onToggle={(_, { culture }) => toggleCulturePreference(culture)}
      />
    </OnboardingScrollScreen>
  );
}
