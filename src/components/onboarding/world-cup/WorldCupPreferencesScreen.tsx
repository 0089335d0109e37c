/*
 * Offers the World Cup watch preferences as a list of switches, followed by a short section of
 * suggested users. The options come from a shared list, their values from the step hook's state,
 * and Continue is always enabled because each switch may be left as it is.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { SwitchRow } from '@design/forms/SwitchRow';
import { ListGroup } from '@design/surfaces/ListGroup';
import { WORLD_CUP_COPY } from '@i18n/copy/worldCup';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SuggestedUsersSection } from '@/components/social/suggestions/SuggestedUsersSection';
import { resolveWorldCupPreferencesContinueRoute } from '@/domain/onboarding/onboardingSteps';
import { worldCupPreferenceOptions } from '@/domain/sports/preferences/watchPreferences';
import { useWorldCupStep } from '@/hooks/onboarding/useWorldCupStep';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 12;

export function WorldCupPreferencesScreen() {
  const { t } = useAppTranslation();
  // The switches ignore the new value they report and call toggleWorldCupPreference with their
  // key. A switch must therefore always show the value held in state, or a tap would flip it the
  // wrong way.
  const { state, toggleWorldCupPreference, progress, goOn } = useWorldCupStep(STEP);
  // Supplies the headings; the progress title overrides the one in the step hook's progress.
  const copy = WORLD_CUP_COPY.onboarding;

  return (
    <OnboardingScrollScreen
      progress={{ ...progress, title: copy.preferencesProgressTitle }}
      title={copy.preferencesTitle}
      subtitle={copy.preferencesDescription}
      scrollTestID="onboarding-world-cup-preferences-scroll"
      footer={
        <AuthButton
          label={t('common.continue')}
          onPress={() => goOn(resolveWorldCupPreferencesContinueRoute())}
        />
      }
    >
      <ListGroup title={copy.preferencesSection}>
        {worldCupPreferenceOptions.map(({ key, label }) => (
          <SwitchRow
            key={key}
            title={translateKnownCopy(label, t)}
            value={state.worldCupPreferences[key]}
            onValueChange={() => toggleWorldCupPreference(key)}
          />
        ))}
      </ListGroup>
      <SuggestedUsersSection title={t('onboarding.worldCup.followFans')} limit={6} compact />
    </OnboardingScrollScreen>
  );
}
