import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatEventTime } from '@/core/format/dateText';
import { publicCuratorItemNote } from '@/domain/curated/listTexts';
import { type CuratedListDetail, invalidateCuratedListDetail } from '@/hooks/curated/useCuratedListDetail';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import {
  type CuratedItem,
  removeFromCuratedList,
  saveCuratorNote,
} from '@/services/curated/curatedListWrites';

type ListedItemsProps = Pick<CuratedListDetail, 'items' | 'venueItems'> & { listId: string };

/** What a list holds, each with a note to its readers. */
export function ListedItems({ listId, items, venueItems }: ListedItemsProps) {
  const { t } = useAppTranslation();
  return (
    <>
      <SectionHeader title={t('curatedLists.editor.items', { count: items.length + venueItems.length })} />
      {items.map((event) => (
        <ItemRow
          key={event.eventId}
          listId={listId}
          item={{ kind: 'event', id: event.eventId }}
          title={event.title}
          detail={formatEventTime(event.startTime, { timeZone: event.timeZone })}
          note={event.curatorNote}
        />
      ))}
      {venueItems.map((place) => (
        <ItemRow
          key={place.watchPlaceId}
          listId={listId}
          item={{ kind: 'place', id: place.watchPlaceId }}
          title={place.name}
          detail={place.cityName}
          note={place.curatorNote}
        />
      ))}
    </>
  );
}

interface ItemRowProps {
  listId: string;
  item: CuratedItem;
  title: string;
  detail: string | null;
  note: string | null;
}

function ItemRow({ listId, item, title, detail, note }: ItemRowProps) {
  const { t } = useAppTranslation();
  const [text, setText] = useState(note ?? '');
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'save' | 'remove'>();
  const isChanged = text.trim() !== (note ?? '').trim();

  const run = (action: 'save' | 'remove') =>
    void attempt(action, async () => {
      setError(undefined);
      const result = await (action === 'save'
        ? saveCuratorNote(listId, item, text)
        : removeFromCuratedList(listId, item));
      if (result.ok) invalidateCuratedListDetail(listId);
      else setError(result.error.userMessage);
    });

  return (
    <Card testID="curated-listed-item">
      <Text variant="cardTitle">{title}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {detail}
      </Text>
      <TextField
        label={t('curatedLists.editor.note')}
        value={text}
        onChangeText={setText}
        error={text.trim() && !publicCuratorItemNote(text) ? t('curatedLists.editor.textHidden') : undefined}
        multiline
        maxLength={500}
      />
      <InlineError message={error} />
      <View style={styles.actions}>
        <GhostButton
          label={t('common.remove')}
          disabled={running !== null}
          onPress={() => run('remove')}
          testID="curated-item-remove"
        />
        {isChanged && (
          <GhostButton
            label={t('curatedLists.editor.saveNote')}
            disabled={running !== null}
            onPress={() => run('save')}
            testID="curated-item-save"
          />
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', justifyContent: 'space-between' },
});
