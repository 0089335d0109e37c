/*
 * Asks during onboarding whether to turn World Cup mode on. Two buttons answer yes or no, and two
 * rows lead straight to the host city or preferences step. All four go through one function that
 * stores the answer and then moves on, while the back button leaves the stored answer alone.
 */
import { StyleSheet } from 'react-native';

import matchdayPicture from '@assets/entry/matchday.jpg';
import { AuthButton } from '@design/buttons/AuthButton';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { WORLD_CUP_COPY } from '@i18n/copy/worldCup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ScenePicture } from '@/components/auth/frame/ScenePicture';
import {
  resolveWorldCupModeEnableRoute,
  resolveWorldCupModeSkipRoute,
} from '@/domain/onboarding/onboardingSteps';
import type { RouteHref } from '@/domain/shell/routeHref';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 9;

export function WorldCupModeScreen() {
  const { t } = useAppTranslation();
  // The host city row shows worldCupHostCityName from this state, so a member who comes back here
  // sees the city they chose before.
  const { state, setWorldCupModeEnabled, goBack, goOn } = useOnboardingFlow(STEP, '/(onboarding)/interests');

  // Opening either row counts as a yes, because those steps set up a mode that has to be on. "Not
  // now" stores false but doesn't clear a host city chosen earlier.
  function answer(isOn: boolean, next: RouteHref) {
    // Stored before navigating, so that the mode is set by the time the next step is asked for.
    setWorldCupModeEnabled(isOn);
    goOn(next);
  }

  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.worldCup'), step: STEP, onBack: goBack }}
      hero={<ScenePicture source={matchdayPicture} style={styles.hero} />}
      title={t('onboarding.worldCup.title')}
      subtitle={t('onboarding.worldCup.subtitle')}
      scrollTestID="onboarding-world-cup-mode-scroll"
      footer={
        <>
          <AuthButton
            label={t('onboarding.worldCup.enable')}
            onPress={() => answer(true, resolveWorldCupModeEnableRoute())}
          />
          <AuthButton
            variant="secondary"
            label={t('common.notNow')}
            onPress={() => answer(false, resolveWorldCupModeSkipRoute())}
          />
        </>
      }
    >
      <ListGroup>
        <ListRow
          icon="location-outline"
          title={WORLD_CUP_COPY.onboarding.hostCityProgressTitle}
          value={state.worldCupHostCityName}
          onPress={() => answer(true, '/(onboarding)/world-cup-host-city')}
        />
        <ListRow
          icon="options-outline"
          title={WORLD_CUP_COPY.onboarding.preferencesSection}
          onPress={() => answer(true, '/(onboarding)/world-cup-preferences')}
        />
      </ListGroup>
    </OnboardingScrollScreen>
  );
}

/**
 * The picture takes up spare height where its parent has any, and keeps a height of at least 140
 * where there is none.
 */
const styles = StyleSheet.create({ hero: { flexGrow: 1, minHeight: 140 } });
