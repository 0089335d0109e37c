import { useEffect, useState } from 'react';

import { exploreCityScopes } from '@/domain/discovery/cityScopes';
import { type DiscoveryCityListing, fetchDiscoveryCities } from '@/services/discovery/globalInventory';

const NO_CITIES: DiscoveryCityListing[] = [];
const EXPLORE_SCOPES = exploreCityScopes();

/** `scopes` must keep its identity between renders. The list stays empty when it cannot be read. */
export function useDiscoveryCities(scopes = EXPLORE_SCOPES) {
  const [loaded, setLoaded] = useState<{ scopes: typeof scopes; cities: DiscoveryCityListing[] }>();

  useEffect(() => {
    let isCurrent = true;
    async function load() {
      const cities = await fetchDiscoveryCities({ scopes });
      if (isCurrent) setLoaded({ scopes, cities });
    }
    void load();
    return () => {
      isCurrent = false;
    };
  }, [scopes]);

  return { cities: loaded?.cities ?? NO_CITIES, isLoading: loaded?.scopes !== scopes };
}
