/*
 * Draws the onboarding step where a member picks a profile visibility and switches two optional
 * settings on or off. The values on show come from the flow hook's state and each tap goes back
 * through one of that hook's setters, so the screen holds no copy that could fall out of step.
 * Nothing has to be answered before Continue, which works out the next route when it is pressed
 * and hands it to goOn.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { SwitchRow } from '@design/forms/SwitchRow';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolvePostPrivacyRoute } from '@/domain/onboarding/onboardingSteps';
import { PROFILE_VISIBILITIES } from '@/domain/profile/privacyMode';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';
import { OnboardingToggleRow } from '../parts/OnboardingToggleRow';
import { showFanEnergySettingInfo, showUpForRandomSettingInfo } from '../parts/settingInfo';

const STEP = 8;
/**
 * Indexed by the entries of PROFILE_VISIBILITIES, so a mode added there needs an icon here as well
 * as title and body copy under onboarding.privacy.
 */
const VISIBILITY_ICONS = {
  public: 'globe-outline',
  event_only: 'ticket-outline',
  private: 'lock-closed-outline',
} as const;

export function PrivacyScreen() {
  const { t } = useAppTranslation();
  // The setters are gathered into answers and handed to the rows. Switching fanEnergyEnabled off
  // hides the anonymous switch, but nothing on this screen resets fanEnergyAnonymous.
  const { state, goBack, goOn, ...answers } = useOnboardingFlow(STEP, '/(onboarding)/language-culture');
  // Both titles are used twice, as the row's heading and as the name in its info button's
  // accessibility label, so that the two always match.
  const signalsTitle = t('copy.MODE_COPY.fanEnergy.title');
  const varietyTitle = t('copy.MODE_COPY.upForRandom.title');

  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.privacy'), step: STEP, onBack: goBack }}
      title={t('onboarding.privacy.title')}
      subtitle={t('onboarding.privacy.subtitle')}
      scrollTestID="onboarding-privacy-scroll"
      footer={<AuthButton label={t('common.continue')} onPress={() => goOn(resolvePostPrivacyRoute())} />}
    >
      <ListGroup>
        {PROFILE_VISIBILITIES.map((mode) => (
          <ListRow
            key={mode}
            role="radio"
            icon={VISIBILITY_ICONS[mode]}
            title={t(`onboarding.privacy.${mode}.title`)}
            subtitle={t(`onboarding.privacy.${mode}.body`)}
            selected={state.privacyMode === mode}
            onPress={() => answers.setPrivacyMode(mode)}
          />
        ))}
      </ListGroup>
      <ListGroup>
        <OnboardingToggleRow
          title={signalsTitle}
          description={t('copy.MODE_COPY.fanEnergy.shortSubtitle')}
          enabled={state.fanEnergyEnabled}
          onToggle={answers.setFanEnergyEnabled}
          onInfoPress={showFanEnergySettingInfo}
          infoAccessibilityLabel={t('a11y.aboutNamed', { name: signalsTitle })}
        />
        {state.fanEnergyEnabled && (
          <SwitchRow
            title={t('onboarding.privacy.anonymous')}
            value={state.fanEnergyAnonymous}
            onValueChange={answers.setFanEnergyAnonymous}
          />
        )}
        <OnboardingToggleRow
          title={varietyTitle}
          description={t('copy.MODE_COPY.upForRandom.subtitle')}
          enabled={state.upForRandomEnabled}
          onToggle={answers.setUpForRandomEnabled}
          onInfoPress={showUpForRandomSettingInfo}
          infoAccessibilityLabel={t('a11y.aboutNamed', { name: varietyTitle })}
        />
      </ListGroup>
    </OnboardingScrollScreen>
  );
}
