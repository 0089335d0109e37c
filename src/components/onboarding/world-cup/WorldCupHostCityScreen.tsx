/*
 * Lets a member choose one World Cup host city from three sources: their home city, a search, or a
 * fixed list of hosts. Each source ends in setWorldCupHostCity, and whatever matches
 * worldCupHostCityKey is marked as selected, so a city that appears in two places is marked in
 * both. Text in the search field swaps the fixed list for the results, and Continue stays disabled
 * until a key is stored.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { SearchField } from '@design/forms/SearchField';
import { Notice } from '@design/states/Notice';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { WORLD_CUP_COPY } from '@i18n/copy/worldCup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveLocalizedCityDisplayName } from '@/domain/geography/localizedCityNames';
import { worldCupHostCities } from '@/domain/onboarding/cityCatalog';
import { resolveWorldCupHostCityContinueRoute } from '@/domain/onboarding/onboardingSteps';
import { useHostCitySearch } from '@/hooks/onboarding/useHostCitySearch';
import { useWorldCupStep } from '@/hooks/onboarding/useWorldCupStep';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 10;

export function WorldCupHostCityScreen() {
  const { t } = useAppTranslation();
  // The step hook supplies the progress header, and the screen replaces just its title, so the
  // title has to come after the spread.
  const { state, setWorldCupHostCity, progress, goOn } = useWorldCupStep(STEP);
  const { search, setSearch, searchResults, isGeocoding, hasFailed } = useHostCitySearch();
  // The home city row needs both the key and the name and is left out if either is empty. Choosing
  // it stores the source 'host_city', as the chips do, whereas a search result is stored with the
  // source it arrived with.
  const { cityKey, cityName, worldCupHostCityKey } = state;
  const copy = WORLD_CUP_COPY.onboarding;

  // Used when the result list is empty and geocoding has ended. A failed search must not read as
  // "no results", so the failure is tested first.
  const outcome = hasFailed ? t('travelMode.screen.searchFailed') : copy.hostCityNoResultsHint;
  // Results that are already there stay visible while geocoding goes on, with the searching hint
  // as a footnote; with no results yet, the hint is shown alone as a notice. This is drawn only if
  // the trimmed search text isn't empty, so typing just spaces still shows the host city chips.
  const results =
    searchResults.length === 0 ? (
      <Notice tone="info" message={isGeocoding ? copy.hostCitySearchingHint : outcome} />
    ) : (
      <ListGroup
        title={copy.hostCitySearchResultsTitle}
        footnote={isGeocoding ? copy.hostCitySearchingHint : undefined}
      >
        {searchResults.map((city) => (
          <ListRow
            key={city.cityKey}
            role="radio"
            title={resolveLocalizedCityDisplayName(city.cityKey, t, city.cityName)}
            subtitle={city.source === 'search' ? t('onboarding.hostCity.matchedViaSearch') : undefined}
            selected={city.cityKey === worldCupHostCityKey}
            onPress={() => setWorldCupHostCity(city)}
          />
        ))}
      </ListGroup>
    );

  return (
    <OnboardingScrollScreen
      progress={{ ...progress, title: copy.hostCityProgressTitle }}
      title={copy.hostCityTitle}
      subtitle={copy.hostCityDescription}
      scrollTestID="onboarding-world-cup-host-city-scroll"
      footer={
        <AuthButton
          label={t('common.continue')}
          disabled={!worldCupHostCityKey}
          onPress={() => goOn(resolveWorldCupHostCityContinueRoute())}
        />
      }
    >
      {cityKey && cityName ? (
        <ListGroup>
          <ListRow
            icon="home-outline"
            title={t('onboarding.hostCity.useHomeCity', {
              city: resolveLocalizedCityDisplayName(cityKey, t, cityName),
            })}
            subtitle={copy.hostCitySameAsHomeHint}
            selected={cityKey === worldCupHostCityKey}
            onPress={() => setWorldCupHostCity({ cityKey, cityName, source: 'host_city' })}
          />
        </ListGroup>
      ) : null}
      <SearchField
        value={search}
        onChangeText={setSearch}
        placeholder={copy.hostCitySearchPlaceholder}
        autoCapitalize="words"
      />
      {search.trim() ? (
        results
      ) : (
        <ChipGroup
          title={copy.hostCitiesTitle}
          choices={worldCupHostCities.map((city) => ({
            value: city.cityKey,
            label: resolveLocalizedCityDisplayName(city.cityKey, t, city.cityName),
            city,
          }))}
          value={worldCupHostCityKey}
          onChange={(_, { city }) => setWorldCupHostCity({ ...city, source: 'host_city' })}
        />
      )}
    </OnboardingScrollScreen>
  );
}
