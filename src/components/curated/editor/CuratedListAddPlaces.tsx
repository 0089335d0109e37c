import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { SearchField } from '@design/forms/SearchField';
import { InlineError } from '@design/states/InlineError';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useListAdder } from '@/hooks/curated/useListAdder';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { searchWatchPlacesByQuery } from '@/services/search/placeNameSearch';

import { PickRows } from './PickRows';

const MIN_QUERY_LENGTH = 2;

export function CuratedListAddPlaces({
  listId,
  listedIds,
}: {
  listId: string;
  listedIds: readonly string[];
}) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const [asked, setAsked] = useState('');
  const adder = useListAdder(listId, 'place', listedIds);
  const isAsked = asked !== '' && asked === query.trim();
  const search = useScopedValue(isAsked ? asked : null, () =>
    searchWatchPlacesByQuery({ searchTerm: asked }),
  );
  function ask() {
    if (query.trim().length < MIN_QUERY_LENGTH) return;
    adder.dismissOutcome();
    setAsked(query.trim());
  }

  return (
    <>
      <SectionHeader
        title={t('curatedLists.advanced.addPlaces')}
        subtitle={t('curatedLists.advanced.addPlacesHelp')}
      />
      <SearchField
        value={query}
        onChangeText={setQuery}
        onSubmitEditing={ask}
        returnKeyType="search"
        placeholder={t('curatedLists.advanced.placePlaceholder')}
        accessibilityLabel={t('curatedLists.advanced.placePlaceholder')}
        testID="curated-place-search"
      />
      <OvActionButton
        tone="secondary"
        label={t('common.search')}
        disabled={query.trim().length < MIN_QUERY_LENGTH}
        busy={search.isLoading}
        onPress={ask}
      />
      {search.hasFailed && (
        <InlineError
          message={t('curatedLists.advanced.placesSearchFailed')}
          onRetry={() => void search.reload()}
        />
      )}
      {search.value?.length === 0 && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('curatedLists.advanced.noPlaces')}
        </Text>
      )}
      <PickRows
        adder={adder}
        copy="advanced"
        rows={(search.value ?? []).map((place) => ({
          id: place.id,
          title: place.name,
          note: place.cityName ?? place.address,
        }))}
      />
    </>
  );
}
