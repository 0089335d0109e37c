import { useRef, useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { SearchField } from '@design/forms/SearchField';
import { TextField } from '@design/forms/TextField';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Announcement } from '@design/states/Announcement';
import { InlineError } from '@design/states/InlineError';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatMiles } from '@/core/format/distances';
import { haversineDistanceKm, KM_PER_MILE } from '@/core/geo/distance';
import {
  changeCityByHand,
  clearEventWhereLocationMetadata,
  type CreateWhereValue,
  finishWhere,
  MIN_PLACE_LENGTH,
} from '@/domain/create/location/eventWhere';
import { formatCreateWhereSelectedMeta } from '@/domain/create/location/whereSummary';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useDebouncedValue } from '@/hooks/search/useDebouncedValue';
import { findWatchPlaceOfVenue, whereFromVenue } from '@/services/create/venuePlace';
import {
  resolveMapSearchProximity,
  searchVenuesWithMapbox,
  type VenueSearchResult,
} from '@/services/create/venueSearch';

interface EventWhereSheetProps {
  visible: boolean;
  value: CreateWhereValue;
  onDone: (value: CreateWhereValue) => void;
  onClose: () => void;
}

export function EventWhereSheet({ visible, onClose, ...props }: EventWhereSheetProps) {
  const { t } = useAppTranslation();
  return (
    <BottomSheet
      visible={visible}
      title={t('create.whereSheet.title')}
      onClose={onClose}
      testID="event-where-sheet"
    >
      <WhereForm {...props} />
    </BottomSheet>
  );
}

function useVenueSearch(typed: string, { venueLat, venueLng, cityKey }: CreateWhereValue) {
  const near =
    venueLat !== undefined && venueLng !== undefined
      ? { lat: venueLat, lng: venueLng }
      : resolveMapSearchProximity(cityKey);
  const query = useDebouncedValue(typed.trim());
  const search = useScopedValue(query ? `venues:${query}` : null, () => searchVenuesWithMapbox(query, near), {
    isPublic: true,
    keepWithin: 'venues',
  });
  return { ...search, near, isLoading: search.isLoading || query !== typed.trim() };
}

function WhereForm({ value, onDone }: Pick<EventWhereSheetProps, 'value' | 'onDone'>) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  const { backendCityKey } = useDiscoveryCityAnchor();
  const [where, setWhere] = useState(value);
  const [query, setQuery] = useState('');
  const [isManual, setManual] = useState(false);
  const [problem, setProblem] = useState<'pickPlace' | 'cityRequired' | null>(null);
  const latestChoice = useRef<VenueSearchResult | null>(null);
  const search = useVenueSearch(query, { ...value, cityKey: value.cityKey ?? backendCityKey ?? undefined });
  const isPicked = Boolean(where.venueProviderId ?? where.watchPlaceId);

  function change(edit: (last: CreateWhereValue) => CreateWhereValue) {
    latestChoice.current = null;
    setWhere(edit);
    setProblem(null);
  }

  async function choose(venue: VenueSearchResult) {
    const chosen = whereFromVenue(venue);
    change(() => chosen);
    setQuery('');
    setManual(false);
    latestChoice.current = venue;
    const watchPlaceId = await findWatchPlaceOfVenue(venue, chosen);
    if (watchPlaceId && latestChoice.current === venue) setWhere((current) => ({ ...current, watchPlaceId }));
  }

  function finish() {
    if (where.venueName.trim().length < MIN_PLACE_LENGTH) return setProblem('pickPlace');
    if (where.city.trim().length < MIN_PLACE_LENGTH) {
      setManual(true);
      return setProblem('cityRequired');
    }
    return onDone(finishWhere(where));
  }

  return (
    <>
      <SearchField
        value={query}
        onChangeText={setQuery}
        placeholder={t('create.whereSheet.search')}
        testID="event-where-search"
      />
      <Announcement
        id={query}
        text={
          query.trim() !== '' && !search.isLoading && search.value?.length
            ? t('home.searchOverlay.found', { count: search.value.length })
            : undefined
        }
      />
      {query.trim() !== '' && search.isLoading && <ActivityIndicator color={colors.v3Accent} />}
      {query.trim() !== '' && search.hasFailed && (
        <InlineError message={t('create.whereSheet.searchFailed')} onRetry={() => void search.reload()} />
      )}
      {query.trim() !== '' && search.status === 'ready' && search.value?.length === 0 && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('create.whereSheet.noResults')}
        </Text>
      )}
      {query.trim() !== '' &&
        search.value?.map((venue) => (
          <ListRow
            key={venue.mapboxId}
            icon="location-outline"
            title={venue.name}
            subtitle={venue.address}
            value={t('create.whereSheet.distance', {
              miles: formatMiles(haversineDistanceKm(search.near, venue) / KM_PER_MILE),
            })}
            onPress={() => void choose(venue)}
            testID={`event-where-result-${venue.mapboxId}`}
          />
        ))}

      {where.venueName.trim() !== '' && !isManual && (
        <TextField
          label={t('create.whereSheet.chosen')}
          icon="location"
          hint={formatCreateWhereSelectedMeta(where)}
          value={where.venueName}
          onChangeText={(venueName) => setWhere((last) => ({ ...last, venueName }))}
          maxLength={120}
          testID="event-where-name"
        />
      )}
      {isManual && (
        <>
          <TextField
            label={t('create.whereSheet.venueName')}
            value={where.venueName}
            onChangeText={(venueName) =>
              change((last) => ({
                ...(isPicked ? clearEventWhereLocationMetadata(last) : last),
                venueName,
              }))
            }
            maxLength={120}
            testID="event-where-manual-venue"
          />
          <TextField
            label={t('create.city.label')}
            value={where.city}
            onChangeText={(city) => change((last) => changeCityByHand(last, city))}
            maxLength={80}
            testID="event-where-manual-city"
          />
        </>
      )}
      <GhostButton
        label={t(isManual ? 'create.whereSheet.useSearch' : 'create.whereSheet.enterByHand')}
        onPress={() => setManual(!isManual)}
        testID="event-where-manual"
      />
      <InlineError message={problem && t(`create.whereSheet.${problem}`)} />
      <OvActionButton label={t('common.done')} onPress={finish} testID="event-where-done" />
    </>
  );
}
