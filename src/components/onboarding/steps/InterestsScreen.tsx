/*
 * Lets the user pick interests from a grid of preset cards and name one of their own. The
 * selection lives in the onboarding state: a card's press toggles its interest there, and the new
 * list sets which cards are selected and whether Continue is enabled. The text field appears only
 * while the "other" interest is selected, and its text goes to that entry's label.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { OTHER_INTEREST_ID, PRESET_ONBOARDING_INTERESTS } from '@/domain/onboarding/interestCatalog';
import { resolvePostInterestsRoute } from '@/domain/onboarding/onboardingSteps';
import { canContinueInterests, hasPendingOtherEntry } from '@/domain/onboarding/stepReadiness';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { OnboardingInterestCard } from '../parts/OnboardingInterestCard';
import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';
import { OnboardingTwoColumnGrid } from '../parts/OnboardingTwoColumnGrid';
import { OtherEntryField } from '../parts/OtherEntryField';

const STEP = 2;

export function InterestsScreen() {
  const { t } = useAppTranslation();
  const { state, toggleInterest, setOtherInterestLabel, goBack, goOn } = useOnboardingFlow(
    STEP,
    '/(onboarding)/city',
  );
  const interests = state.selectedInterests;
  // Undefined while "other" is not selected. Deselecting it removes the text field, and selecting
  // it again mounts a new one that starts from the label stored then.
  const other = interests.find(({ id }) => id === OTHER_INTEREST_ID);

  // Both Skip and Continue end here, so the clean-up below runs on either way out. Skip also works
  // while Continue is disabled, and it keeps the interests already selected.
  function leave() {
    // An "other" entry that is still pending is dropped before moving on. Because it is selected
    // at this point, toggling it takes it out.
    if (other && hasPendingOtherEntry(interests)) toggleInterest(other);
    goOn(resolvePostInterestsRoute());
  }

  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.interests'), step: STEP, onBack: goBack, onSkip: leave }}
      title={t('onboarding.interests.title')}
      subtitle={t('onboarding.interests.subtitle')}
      scrollTestID="onboarding-interests-scroll"
      footer={
        <AuthButton
          label={t('common.continue')}
          disabled={!canContinueInterests(interests)}
          onPress={leave}
        />
      }
    >
      <OnboardingTwoColumnGrid
        items={PRESET_ONBOARDING_INTERESTS}
        keyExtractor={({ id }) => id}
        renderItem={(interest) => (
          <OnboardingInterestCard
            interest={interest}
            selected={interests.some(({ id }) => id === interest.id)}
            onPress={() => toggleInterest(interest)}
          />
        )}
      />
      {other && (
        <OtherEntryField
          label={t('onboarding.interests.otherPrompt')}
          placeholder={t('onboarding.interests.otherPlaceholder')}
          entryLabel={other.label}
          onChangeText={setOtherInterestLabel}
        />
      )}
    </OnboardingScrollScreen>
  );
}
