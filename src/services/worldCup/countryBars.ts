import { getSupabaseSafe } from '@/core/backend/client';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { type CountryBarFilterId, getCountryBarFilterById } from '@/domain/places/countryBars';
import { isNamedPlaceRow, mapLaunchRankedWatchPlaceRow, type WatchPlace } from '@/domain/places/watchPlace';

const MAX_BARS = 200;

/** The filter "all" returns every bar that has a label. Each bar comes with all its labels. */
export async function fetchCountryBars(
  cityKey: string,
  filterId: CountryBarFilterId = 'all',
): Promise<WatchPlace[]> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('country_bars_unavailable');
  const { queryCityKeys } = resolveDiscoveryLocationScope({ cityKey });
  const filter = getCountryBarFilterById(filterId);

  const labelled = client
    .from('watch_places')
    .select(
      '*, labels:watch_place_labels(label_type, label_value, label_display), wanted:watch_place_labels!inner()',
    )
    .eq('is_listed', true)
    .in('city_key', queryCityKeys)
    .order('verification_level', { ascending: false })
    .order('name')
    .limit(MAX_BARS);
  const wanted = filter?.labelType
    ? labelled.match({ 'wanted.label_type': filter.labelType, 'wanted.label_value': filter.labelValue })
    : labelled;
  const { data } = await wanted.throwOnError();
  return data.flatMap(({ labels, ...row }) =>
    isNamedPlaceRow(row) ? { ...mapLaunchRankedWatchPlaceRow(row), placeLabels: labels } : [],
  );
}
