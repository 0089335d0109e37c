import type { CityEditionKey } from '@design/tokens/palettes';

import { discoveryInventoryCityKey } from '@/domain/geography/scope/inventoryCity';
import { resolveShellCityIdentity } from '@/domain/home/cityIdentity';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';

export function useShellCityEdition(): CityEditionKey {
  return useDiscoveryContextStore(
    ({ location, backendCityKey }) =>
      resolveShellCityIdentity(location, discoveryInventoryCityKey(backendCityKey)).key,
  );
}
