import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { SearchField } from '@design/forms/SearchField';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type ListPick, useListAdder } from '@/hooks/curated/useListAdder';
import { useScopedValue } from '@/hooks/reads/useScopedValue';

import { PickRows } from './PickRows';

const MIN_QUERY_LENGTH = 2;

const COPY = {
  event: {
    placeholder: 'curatedLists.bulkAdd.placeholder',
    failed: 'curatedLists.bulkAdd.searchUnavailable',
    nothing: 'curatedLists.bulkAdd.noEvents',
  },
  place: {
    placeholder: 'curatedLists.advanced.placePlaceholder',
    failed: 'curatedLists.advanced.placesSearchFailed',
    nothing: 'curatedLists.advanced.noPlaces',
  },
} as const;

interface PickSearchProps {
  listId: string;
  listedIds: readonly string[];
  kind: 'event' | 'place';
  /** Rejects if the search failed. */
  find: (words: string) => Promise<{ rows: ListPick[]; isPartial?: boolean }>;
}

export function PickSearch({ listId, listedIds, kind, find }: PickSearchProps) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const [asked, setAsked] = useState('');
  const adder = useListAdder(listId, kind, listedIds);
  const isAsked = asked !== '' && asked === query.trim();
  const search = useScopedValue(isAsked ? asked : null, () => find(asked));
  const rows = search.value?.rows ?? [];
  const keys = COPY[kind];

  function ask() {
    if (query.trim().length < MIN_QUERY_LENGTH) return;
    adder.dismissOutcome();
    setAsked(query.trim());
  }

  return (
    <>
      <SearchField
        value={query}
        onChangeText={setQuery}
        onSubmitEditing={ask}
        returnKeyType="search"
        placeholder={t(keys.placeholder)}
        accessibilityLabel={t(keys.placeholder)}
        testID={`curated-${kind}-search`}
      />
      <OvActionButton
        tone="secondary"
        label={t('common.search')}
        disabled={query.trim().length < MIN_QUERY_LENGTH}
        busy={search.isLoading}
        onPress={ask}
      />
      {(search.hasFailed || search.value?.isPartial) && (
        <InlineError message={t(keys.failed)} onRetry={() => void search.reload()} />
      )}
      {search.value && rows.length === 0 && (
        <Text variant="supporting" color="v3TextSecondary">
          {t(keys.nothing)}
        </Text>
      )}
      <PickRows adder={adder} rows={rows} />
    </>
  );
}
