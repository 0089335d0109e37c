import { useEffect, useMemo } from 'react';

import { injectMatchdayGlobeCountryAnchors } from '@/domain/globe/countries/countryAnchors';
import { selectGlobeDisplayClusters } from '@/domain/globe/selection/displayClusters';
import { selectCountryCityClusters } from '@/domain/globe/selection/layerClusters';
import { logGlobalRollupLoaded, summarizeCountryClusters } from '@/domain/map/mapTrace';
import { useGlobeLayer } from '@/hooks/globe/useGlobeLayer';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { useWorldCupTeamPreferences } from '@/hooks/sports/useWorldCupTeamPreferences';

import type { MapState } from '../useMapState';

const NONE: string[] = [];

export function useGlobeClusters({ view, world, anchor }: MapState, isActive: boolean) {
  const { cityClusters, discoveryCities } = world;
  const userHomeCityKey = anchor.backendCityKey;

  const { matchdayActive } = useMatchday();
  const { primaryTeam, followedTeams } = useWorldCupTeamPreferences();

  const displayClusters = useMemo(() => {
    const clusters = selectGlobeDisplayClusters({ cityClusters, discoveryCities, userHomeCityKey });
    const teamCodes = matchdayActive ? [primaryTeam, ...followedTeams].map((team) => team?.code) : [];
    return injectMatchdayGlobeCountryAnchors(clusters, teamCodes);
  }, [cityClusters, discoveryCities, userHomeCityKey, matchdayActive, primaryTeam, followedTeams]);
  useEffect(() => logGlobalRollupLoaded(summarizeCountryClusters(displayClusters)), [displayClusters]);

  const layer = useGlobeLayer({
    displayClusters,
    filter: view.globeLayer,
    sharedCityNames: view.sharedCities?.cityNames ?? NONE,
    sharedCityKeys: view.sharedCities?.cityKeys ?? NONE,
    enabled: isActive && (view.zoomLevel === 'global' || view.selectedCity !== null),
  });

  const countryName = (view.previewedCountry ?? view.drilledCountry)?.name ?? '';
  const countryCities = useMemo(
    () => selectCountryCityClusters({ clusters: cityClusters, discoveryCities, countryName }),
    [cityClusters, discoveryCities, countryName],
  );

  return { layer, countryCities };
}

export type GlobeClusters = ReturnType<typeof useGlobeClusters>;
