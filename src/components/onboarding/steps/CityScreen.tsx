/*
 * Lets the user choose a city from a popular list, by search or through the current location. The
 * chosen city lives in the onboarding state, while the search text and the expanded list are local
 * to this screen. Selections go through useCityStep, and the result comes back as state from
 * useOnboardingFlow, which sets the highlighted chip, the footer text and the Continue button. A
 * search replaces the location row and the popular lists until the field is empty again.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { SearchField } from '@design/forms/SearchField';
import { LiveText } from '@design/states/LiveRegion';
import { Notice } from '@design/states/Notice';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { joinLine } from '@/domain/events/labels/displayText';
import { filterOnboardingCitiesByQuery } from '@/domain/geography/geocoding/citySearch';
import { resolveLocalizedCityDisplayName } from '@/domain/geography/localizedCityNames';
import type { CityOption } from '@/domain/onboarding/cityOptions';
import { resolvePostLocationPermissionRoute } from '@/domain/onboarding/onboardingSteps';
import { useCityStep } from '@/hooks/onboarding/useCityStep';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 1;
/**
 * Both lists are cut at this index, so no position appears in both. With 20 cities, the first 14
 * are popular and the other 6 appear under "more".
 */
const POPULAR_CITY_COUNT = 14;
const SEARCH_RESULT_LIMIT = 20;

export function CityScreen() {
  const { t } = useAppTranslation();
  const { state, goBack, goOn } = useOnboardingFlow(STEP, AUTH_ROUTES.welcome);
  const { cities, isLocating, pickHint, onSelectCity, onUseCurrentLocation } = useCityStep();
  const [search, setSearch] = useState('');
  // Goes only from false to true. The list stays expanded after a search, because the state
  // belongs to the screen and not to the hidden part.
  const [showsAll, setShowsAll] = useState(false);

  // A city that came from the fallback does not count as the user's choice. It highlights no chip,
  // is not named in the footer and does not enable Continue.
  const chosenKey = state.locationSource === 'fallback' ? undefined : state.cityKey;
  const chosenCity = chosenKey && resolveLocalizedCityDisplayName(chosenKey, t, state.cityName);
  // Spaces alone do not count as a search, so the popular lists stay visible while the field holds
  // only blanks.
  const isSearching = search.trim() !== '';
  const matches = filterOnboardingCitiesByQuery(cities, search, SEARCH_RESULT_LIMIT);

  function labelOf({ cityKey, cityName, marketStatus }: CityOption) {
    // Only these two statuses add a note to the label. For the others the lookup gives undefined,
    // and joinLine gets no second text.
    const marketLabels: Partial<Record<typeof marketStatus, string>> = {
      limited: t('rollout.limitedMarket'),
      coming_soon: t('rollout.comingSoonMarket'),
    };
    return joinLine(resolveLocalizedCityDisplayName(cityKey, t, cityName), marketLabels[marketStatus]);
  }

  // Each choice carries its whole city, so onChange can pass on the full option and not just its
  // key. The source is added at that point, to record which kind of list the choice came from.
  const section = (title: string, options: CityOption[], source: 'featured' | 'search') => (
    <ChipGroup
      title={title}
      choices={options.map((city) => ({ value: city.cityKey, label: labelOf(city), city }))}
      value={chosenKey}
      onChange={(_, { city }) => onSelectCity({ ...city, source })}
    />
  );

  // The footer names the chosen city because its chip may not be on screen, for instance when it
  // was found by a search that has since been cleared. The location hint belongs to the location
  // row and is hidden with it during a search.
  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.city'), step: STEP, onBack: goBack }}
      title={t('onboarding.city.title')}
      subtitle={t('onboarding.city.subtitle')}
      scrollTestID="onboarding-city-scroll"
      footer={
        <>
          {chosenCity ? (
            <LiveText role="status" variant="supporting" color="v3TextSecondary" style={styles.centred}>
              {t('onboarding.city.selected', { city: chosenCity })}
            </LiveText>
          ) : null}
          <AuthButton
            label={t('common.continue')}
            disabled={!chosenCity}
            onPress={() => goOn(resolvePostLocationPermissionRoute())}
          />
        </>
      }
    >
      <SearchField
        value={search}
        onChangeText={setSearch}
        placeholder={t('onboarding.city.searchPlaceholder')}
      />
      {isSearching ? (
        <>
          {section(t('onboarding.city.results'), matches, 'search')}
          {matches.length === 0 && <Notice tone="info" message={t('onboarding.city.noResults')} />}
        </>
      ) : (
        <>
          <ListGroup>
            <ListRow
              icon="navigate-outline"
              title={t('onboarding.city.useLocationTitle')}
              subtitle={t('onboarding.city.useLocationBody')}
              busy={isLocating}
              trailing={
                isLocating ? (
                  <ActivityIndicator aria-hidden color={AuthOnboardingColors.brandPrimary} />
                ) : undefined
              }
              onPress={onUseCurrentLocation}
            />
          </ListGroup>
          {pickHint && <Notice tone="warning" message={t(pickHint)} />}
          {section(t('onboarding.city.popular'), cities.slice(0, POPULAR_CITY_COUNT), 'featured')}
          {showsAll ? (
            section(t('onboarding.city.more'), cities.slice(POPULAR_CITY_COUNT), 'featured')
          ) : (
            <GhostButton label={t('onboarding.city.showMore')} onPress={() => setShowsAll(true)} />
          )}
        </>
      )}
    </OnboardingScrollScreen>
  );
}

const styles = StyleSheet.create({ centred: { textAlign: 'center' } });
