import { exploreCityScopes } from '@/domain/discovery/cityScopes';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { type DiscoveryCityListing, fetchDiscoveryCities } from '@/services/discovery/globalInventory';

const NO_CITIES: DiscoveryCityListing[] = [];
const EXPLORE_SCOPES = exploreCityScopes();

/** The list stays empty when it cannot be read. */
export function useDiscoveryCities(scopes = EXPLORE_SCOPES) {
  const { value, isLoading } = useScopedValue(
    JSON.stringify(scopes),
    () => fetchDiscoveryCities({ scopes }),
    { isPublic: true },
  );
  return { cities: value ?? NO_CITIES, isLoading };
}
