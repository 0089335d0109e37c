import { OvActionButton } from '@design/buttons/OvActionButton';
import { Notice } from '@design/states/Notice';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ListPick, useListAdder } from '@/hooks/curated/useListAdder';

interface PickRowsProps {
  adder: ReturnType<typeof useListAdder>;
  rows: readonly ListPick[];
}

const COPY = {
  event: {
    submit: 'curatedLists.bulkAdd.submit',
    saved: 'curatedLists.bulkAdd.saved',
    failed: 'curatedLists.bulkAdd.failed',
  },
  place: {
    submit: 'curatedLists.advanced.addPlacesCount',
    saved: 'curatedLists.advanced.placesAdded',
    failed: 'curatedLists.advanced.somePlacesFailed',
  },
} as const;

export function PickRows({ adder, rows }: PickRowsProps) {
  const { t } = useAppTranslation();
  const keys = COPY[adder.kind];
  const { outcome, pending } = adder;
  return (
    <>
      {rows.map((row) => {
        const isListed = adder.isListed(row.id);
        return (
          <ListRow
            key={row.id}
            title={row.title}
            subtitle={isListed ? t('curatedLists.bulkAdd.alreadyAdded') : (row.note ?? undefined)}
            role="checkbox"
            selected={adder.isPicked(row.id)}
            disabled={isListed || adder.isAdding}
            onPress={() => adder.toggle(row)}
            testID="curated-pick"
          />
        );
      })}
      {outcome && outcome.refused.length > 0 ? (
        <Notice tone="error" message={t(keys.failed, { count: outcome.refused.length })} />
      ) : outcome ? (
        <Notice tone="success" message={t(keys.saved, { count: outcome.added })} />
      ) : null}
      {pending.length > 0 && (
        <OvActionButton
          label={t(keys.submit, { count: pending.length })}
          busy={adder.isAdding}
          onPress={adder.add}
          testID={`curated-add-${adder.kind}`}
        />
      )}
    </>
  );
}
