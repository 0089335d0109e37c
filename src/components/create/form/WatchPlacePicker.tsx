import { useState } from 'react';
import { View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { SearchField } from '@design/forms/SearchField';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { CREATE_BACKEND_LINK_COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CityReference } from '@/domain/geography/cityTypes';
import { localizeAddress } from '@/domain/geography/localizedCityNames';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useDebouncedValue } from '@/hooks/search/useDebouncedValue';
import type { WatchPlaceOption } from '@/services/create/pickerOptions';
import { fetchWatchPlacePages } from '@/services/create/watchPlaceOptionsCache';

interface WatchPlacePickerProps {
  city: CityReference;
  title: string;
  selectedPlaceId: string | undefined;
  /** The name of the chosen place, needed when the list doesn't contain the place. */
  selectedName?: string;
  onSelectPlace: (place: WatchPlaceOption | null) => void;
}

const FIRST_ROWS = 6;

export function WatchPlacePicker({
  city,
  title,
  selectedPlaceId,
  selectedName,
  onSelectPlace,
}: WatchPlacePickerProps) {
  const { t } = useAppTranslation();
  const [typed, setTyped] = useState('');
  const searchTerm = useDebouncedValue(typed.trim());
  const cityScope = `create-places:${city.cityKey ?? city.cityName}`;
  const listScope = `${cityScope}:${searchTerm}`;
  const [shown, setShown] = useState({ listScope, pages: 0 });
  const pages = shown.listScope === listScope ? shown.pages : 0;
  const { data, error, isLoading, reload } = useScopedRead(
    `${listScope}:${Math.max(1, pages)}`,
    () => fetchWatchPlacePages({ ...city, searchTerm }, Math.max(1, pages)),
    { keepWithin: cityScope },
  );
  const { places = [], hasMore = false } = data ?? {};
  const selected = places.find(({ id }) => id === selectedPlaceId);
  const chosenName = selected?.name ?? selectedName;
  const offered = pages > 0 ? places : places.slice(0, FIRST_ROWS);

  return (
    <View style={{ gap: 12 }}>
      <SearchField
        value={typed}
        onChangeText={setTyped}
        placeholder={t('create.generalCreate.postUpdatePlaceSearchPlaceholder')}
        testID="create-place-search"
      />
      {selectedPlaceId && chosenName ? (
        <ListRow
          icon="location"
          title={chosenName}
          action={
            <GhostButton
              label={t('common.clear')}
              onPress={() => onSelectPlace(null)}
              testID="create-place-clear"
            />
          }
          testID="create-place-selected"
        />
      ) : null}
      <InlineError
        message={error && t('errors.couldNotLoad')}
        onRetry={() => void reload()}
        testID="create-place-error"
      />
      {isLoading && !data ? (
        <LoadingState variant="skeleton-rows" />
      ) : places.length > 0 ? (
        <ListGroup title={title}>
          {offered.map((place) => (
            <ListRow
              key={place.id}
              title={place.name}
              subtitle={localizeAddress(place.addressDisplay ?? place.cityName ?? '', null, t)}
              role="radio"
              selected={place.id === selectedPlaceId}
              onPress={() => onSelectPlace(place)}
              testID={`create-place-${place.id}`}
            />
          ))}
        </ListGroup>
      ) : (
        !error && (
          <EmptyState
            variant="card"
            icon="location-outline"
            title={searchTerm ? t('create.places.noMatches') : CREATE_BACKEND_LINK_COPY.noPlaces}
          />
        )
      )}
      {(places.length > offered.length || hasMore) && (
        <GhostButton
          label={t(isLoading ? 'common.loading' : 'create.places.showMore')}
          disabled={isLoading}
          onPress={() => setShown({ listScope, pages: pages + 1 })}
          testID="create-place-more"
        />
      )}
    </View>
  );
}
