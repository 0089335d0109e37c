import { useRouter } from 'expo-router';
import { useMemo, useState } from 'react';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { ChoiceField } from '@design/forms/ChoiceField';
import { Screen } from '@design/layout/Screen';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  curatedDirectoryCities,
  curatedDirectoryCountries,
  curatedDirectoryRegionsForCountry,
  resolveCuratedDirectoryInitialView,
} from '@/domain/curated/directory';
import { getMarketCountry } from '@/domain/geography/markets/marketCountries';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { DirectoryAreaLists } from './DirectoryAreaLists';

const WHOLE_AREA = 'all';

/** Browsing here doesn't change the city that home shows. */
export function CuratedDirectoryScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const anchor = useDiscoveryCityAnchor();
  const requestHomeView = useHomeNavigationStore((state) => state.requestHomeView);
  // The member's own city may load only after this screen has opened.
  const ownView = useMemo(
    () => resolveCuratedDirectoryInitialView(anchor.backendCityKey ?? null),
    [anchor.backendCityKey],
  );
  const [view = ownView, setView] = useState<typeof ownView>();
  const [areaId = anchor.backendCityKey, setAreaId] = useState<string>();
  const [neighborhoodId, setNeighborhoodId] = useState(WHOLE_AREA);

  /** Different cities have neighbourhoods of the same name, so a new city starts with its whole area. */
  function browse(next: typeof view) {
    setView(next);
    setNeighborhoodId(WHOLE_AREA);
  }

  const regions = curatedDirectoryRegionsForCountry(view.country);
  const region = regions.find(({ id }) => id === view.region) ?? regions[0];
  const cities = curatedDirectoryCities(view.country, region?.id ?? null);
  const city = cities.find(({ id }) => id === view.cityId) ?? cities[0];
  const area = city?.areas.find(({ id }) => id === areaId) ?? city?.areas[0];
  const neighborhood = area?.neighborhoods.find(({ id }) => id === neighborhoodId) ?? null;
  const toChoices = (choices: readonly { id: string; label: string }[]) =>
    choices.map(({ id, label }) => ({ value: id, label }));

  return (
    <Screen
      title={t('curatedLists.directory.title')}
      onBack={() => goBackOrHome(router)}
      testID="curated-directory"
    >
      <ChoiceField
        label={t('curatedLists.directory.country')}
        choices={toChoices(
          curatedDirectoryCountries((code) => translateKnownCopy(getMarketCountry(code)?.name ?? code, t)),
        )}
        value={view.country}
        onChange={(country) => browse({ country, region: null, cityId: null })}
        testID="curated-directory-country"
      />
      {region && (
        <ChoiceField
          label={t('curatedLists.directory.region')}
          choices={toChoices(regions)}
          value={region.id}
          onChange={(id) => browse({ ...view, region: id, cityId: null })}
          testID="curated-directory-region"
        />
      )}
      {city && (
        <ChoiceField
          label={t('curatedLists.directory.city')}
          choices={toChoices(cities)}
          value={city.id}
          onChange={(cityId) => browse({ ...view, region: region?.id ?? null, cityId })}
          testID="curated-directory-city"
        />
      )}
      {city && area && city.areas.length > 1 && (
        <ChoiceRail
          bleeds
          label={t('curatedLists.directory.area')}
          choices={toChoices(city.areas)}
          value={area.id}
          onChange={(id) => {
            setAreaId(id);
            setNeighborhoodId(WHOLE_AREA);
          }}
        />
      )}
      {area && area.neighborhoods.length > 0 && (
        <ChoiceRail
          bleeds
          label={t('curatedLists.directory.neighborhood')}
          choices={[
            { value: WHOLE_AREA, label: t('curatedLists.directory.allOf', { area: area.label }) },
            ...toChoices(area.neighborhoods),
          ]}
          value={neighborhood?.id ?? WHOLE_AREA}
          onChange={setNeighborhoodId}
        />
      )}
      {area && (
        <DirectoryAreaLists
          key={area.id}
          area={area}
          neighborhood={neighborhood}
          discoveryAreaLabel={anchor.cityLabel}
          onBrowseParentArea={() => setNeighborhoodId(WHOLE_AREA)}
          onBrowseEvents={() => {
            requestHomeView('events');
            goHome(router);
          }}
        />
      )}
    </Screen>
  );
}
