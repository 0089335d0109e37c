/*
 * Lets a member pick vibes during onboarding, including an "other" entry with a label they type
 * themselves. The picks live in the flow state, and one check on them, canContinue, decides both
 * whether the step can be left and which labels the chips show.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { ChipGroup } from '@design/choices/ChipGroup';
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
  // Undefined until the "other" chip is selected, and the text field is drawn only when this is
  // set.
  const other = findSelected(OTHER_VIBE_ID);
  const canContinue = !hasPendingOtherEntry(state.selectedVibes);

  // Skip calls this too, and unlike the Continue button it isn't disabled while an entry is
  // pending, so the check has to be repeated here.
  function leave() {
    if (canContinue) goOn('/(onboarding)/language-culture');
  }

  // The selected copy of a vibe can hold a typed label, so it is preferred over the catalogue's.
  // While an entry is pending, canContinue is false and the catalogue label is used, so the chip
  // doesn't follow an unfinished text.
  function labelOf(vibe: OnboardingVibe) {
    const selected = findSelected(vibe.id);
    const label = localizeVibeLabel(selected && canContinue ? selected : vibe, t);
    // An id with no icon of its own gets the default one, which keeps "undefined" out of the
    // label.
    return `${ONBOARDING_VIBE_ICONS[vibe.id] ?? DEFAULT_CATALOG_ICON} ${label}`;
  }

  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.vibes'), step: STEP, onBack: goBack, onSkip: leave }}
      title={t('onboarding.scenes.title')}
      subtitle={t('onboarding.vibe.subtitle')}
      scrollTestID="onboarding-vibe-scroll"
      footer={<AuthButton label={t('common.continue')} disabled={!canContinue} onPress={leave} />}
    >
      <ChipGroup
        label={t('onboarding.step.vibes')}
        choices={onboardingVibes.map((vibe) => ({ value: vibe.id, label: labelOf(vibe), vibe }))}
        values={state.selectedVibes.map(({ id }) => id)}
        onToggle={(_, { vibe }) => toggleVibe(vibe)}
      />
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
