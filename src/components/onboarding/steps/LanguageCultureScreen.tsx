import { AuthButton } from '@design/buttons/AuthButton';
import { hasTranslation } from '@i18n/i18n';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { onboardingLanguages, PROFILE_CULTURE_OPTIONS } from '@/domain/onboarding/profileOptions';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { ChoiceChips } from '../parts/ChoiceChips';
import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 7;

export function LanguageCultureScreen() {
  const { t } = useAppTranslation();
  const { state, toggleLanguage, toggleCulturePreference, goBack, goOn } = useOnboardingFlow(
    STEP,
    '/(onboarding)/vibe',
  );
  const translateOr = (key: string, label: string) => (hasTranslation(key) ? t(key) : label);
  const leave = () => goOn('/(onboarding)/privacy');

  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.languageCulture'), step: STEP, onBack: goBack, onSkip: leave }}
      title={t('onboarding.languageCulture.title')}
      subtitle={t('onboarding.languageCulture.subtitle')}
      scrollTestID="onboarding-language-culture-scroll"
      footer={<AuthButton label={t('common.continue')} onPress={leave} />}
    >
      <ChoiceChips
        title={t('onboarding.languageCulture.languages')}
        options={onboardingLanguages}
        describe={({ code, label }) => ({
          key: code,
          label: translateOr(`language.profileLanguages.${code}`, label),
          selected: state.languages.some((language) => language.code === code),
        })}
        onPress={toggleLanguage}
      />
      <ChoiceChips
        title={t('onboarding.languageCulture.culture')}
        options={PROFILE_CULTURE_OPTIONS}
        describe={({ id, label }) => ({
          key: id,
          label: translateOr(`onboarding.languageCulture.cultureOptions.${id}`, label),
          selected: state.culturePreferences.some((culture) => culture.id === id),
        })}
        onPress={toggleCulturePreference}
      />
    </OnboardingScrollScreen>
  );
}
