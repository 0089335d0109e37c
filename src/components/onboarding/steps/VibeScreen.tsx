import { AuthButton } from '@design/buttons/AuthButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { OnboardingVibe } from '@/domain/onboarding/onboardingState';
import { DEFAULT_CATALOG_ICON } from '@/domain/onboarding/otherEntry';
import { hasPendingOtherEntry } from '@/domain/onboarding/stepReadiness';
import {
  localizeVibeLabel,
  ONBOARDING_VIBE_ICONS,
  onboardingVibes,
  OTHER_VIBE_ID,
} from '@/domain/onboarding/vibeCatalog';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { ChoiceChips } from '../parts/ChoiceChips';
import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';
import { OtherEntryField } from '../parts/OtherEntryField';

const STEP = 6;

export function VibeScreen() {
  const { t } = useAppTranslation();
  const { state, toggleVibe, setOtherVibeLabel, goBack, goOn } = useOnboardingFlow(
    STEP,
    '/(onboarding)/tribes',
  );
  const findSelected = (id: string) => state.selectedVibes.find((vibe) => vibe.id === id);
  const other = findSelected(OTHER_VIBE_ID);
  const canContinue = !hasPendingOtherEntry(state.selectedVibes);

  function leave() {
    if (canContinue) goOn('/(onboarding)/language-culture');
  }

  function describe(vibe: OnboardingVibe) {
    const selected = findSelected(vibe.id);
    const label = localizeVibeLabel(selected && canContinue ? selected : vibe, t);
    return {
      key: vibe.id,
      label: `${ONBOARDING_VIBE_ICONS[vibe.id] ?? DEFAULT_CATALOG_ICON} ${label}`,
      selected: Boolean(selected),
    };
  }

  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.vibes'), step: STEP, onBack: goBack, onSkip: leave }}
      title={t('onboarding.scenes.title')}
      subtitle={t('onboarding.vibe.subtitle')}
      scrollTestID="onboarding-vibe-scroll"
      footer={<AuthButton label={t('common.continue')} disabled={!canContinue} onPress={leave} />}
    >
      <ChoiceChips options={onboardingVibes} describe={describe} onPress={toggleVibe} />
      {other && (
        <OtherEntryField
          label={t('onboarding.vibe.addPrompt')}
          placeholder={t('onboarding.vibe.customPlaceholder')}
          accessibilityLabel={t('onboarding.vibe.customA11y')}
          entryLabel={other.label}
          onChangeText={setOtherVibeLabel}
        />
      )}
    </OnboardingScrollScreen>
  );
}
