import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendError } from '@/core/backend/result';
import { publicCuratorItemNote } from '@/domain/curated/listTexts';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { type CuratedListDetail, invalidateCuratedListDetail } from '@/hooks/curated/useCuratedListDetail';
import type { ChangeCuratedListDetail, NoteDrafts } from '@/hooks/curated/useCuratedListEditor';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { showAppAlert } from '@/platform/feedback/alerts';
import {
  type CuratedItem,
  removeFromCuratedList,
  saveCuratorNote,
} from '@/services/curated/curatedItemWrites';

type ListedItemsProps = Pick<CuratedListDetail, 'items' | 'venueItems'> & {
  listId: string;
  /** Shows a stored change immediately, before the list is read again. */
  change: ChangeCuratedListDetail;
  drafts: NoteDrafts;
  /** Called with undefined to discard the note's draft, for example after saving. */
  onDraft: (itemId: string, text: string | undefined) => void;
};

export function ListedItems({ listId, items, venueItems, change, drafts, onDraft }: ListedItemsProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const rowProps = (id: string) => ({
    listId,
    draft: drafts[id],
    onDraft: (text: string | undefined) => onDraft(id, text),
    onRemoved: () =>
      change((detail) => ({
        ...detail,
        items: detail.items.filter(({ eventId }) => eventId !== id),
        venueItems: detail.venueItems.filter(({ watchPlaceId }) => watchPlaceId !== id),
      })),
    onNoted: (curatorNote: string) =>
      change((detail) => ({
        ...detail,
        items: detail.items.map((item) => (item.eventId === id ? { ...item, curatorNote } : item)),
        venueItems: detail.venueItems.map((item) =>
          item.watchPlaceId === id ? { ...item, curatorNote } : item,
        ),
      })),
  });
  return (
    <>
      <SectionHeader title={t('curatedLists.editor.items', { count: items.length + venueItems.length })} />
      {items.map((event) => (
        <ItemRow
          key={event.eventId}
          {...rowProps(event.eventId)}
          item={{ kind: 'event', id: event.eventId }}
          title={event.title}
          detail={joinLine(
            formatEventTime(event.startTime, { timeZone: event.timeZone, allDay: event.isAllDay }),
            event.venueName,
          )}
          note={event.curatorNote}
        />
      ))}
      {venueItems.map((place) => (
        <ItemRow
          key={place.watchPlaceId}
          {...rowProps(place.watchPlaceId)}
          item={{ kind: 'place', id: place.watchPlaceId }}
          title={place.name}
          detail={place.cityName && localizeStoredCityName(place.cityName, null)}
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
  draft: string | undefined;
  onDraft: (text: string | undefined) => void;
  onRemoved: () => void;
  onNoted: (note: string) => void;
}

function ItemRow({ listId, item, title, detail, note, draft, onDraft, onRemoved, onNoted }: ItemRowProps) {
  const { t } = useAppTranslation();
  const [error, setError] = useState<BackendError>();
  const { running, attempt } = useSingleAttempt<'save' | 'remove'>();
  const isWriting = draft !== undefined;
  const isStored = draft?.trim() === (note ?? '').trim();

  const run = (work: 'save' | 'remove') =>
    void attempt(work, async () => {
      setError(undefined);
      const result = await (work === 'save'
        ? saveCuratorNote(listId, item, draft ?? '')
        : removeFromCuratedList(listId, item));
      if (!result.ok && result.error.code === 'NOT_FOUND') {
        // The list may have changed on another device, so reload it.
        showAppAlert(result.error.userMessage);
        return invalidateCuratedListDetail(listId);
      }
      if (!result.ok) {
        setError(result.error);
        // If the response got lost, reload the list to see whether the change was stored.
        if (result.error.isUnanswered) invalidateCuratedListDetail(listId);
        return undefined;
      }
      onDraft(undefined);
      if (work === 'save') onNoted(draft ?? '');
      else onRemoved();
      return invalidateCuratedListDetail(listId);
    });

  return (
    <Card testID="curated-listed-item">
      <Text variant="cardTitle">{title}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {detail}
      </Text>
      {isWriting ? (
        <TextField
          label={t('curatedLists.editor.note')}
          value={draft}
          onChangeText={onDraft}
          editable={running === null}
          error={
            draft.trim() && !publicCuratorItemNote(draft) ? t('curatedLists.editor.textHidden') : undefined
          }
          multiline
          autoFocus
          maxLength={500}
          testID="curated-item-note"
        />
      ) : (
        note && <Text variant="supporting">{note}</Text>
      )}
      <InlineError message={error?.isUnanswered && isStored ? undefined : error?.userMessage} />
      <View style={styles.actions}>
        <GhostButton
          label={t('common.remove')}
          accessibilityLabel={t('common.labelled', { label: t('common.remove'), value: title })}
          disabled={running !== null}
          onPress={() => run('remove')}
          testID="curated-item-remove"
        />
        {isWriting ? (
          <GhostButton
            label={t('curatedLists.editor.saveNote')}
            disabled={running !== null}
            onPress={() => (isStored ? onDraft(undefined) : run('save'))}
            testID="curated-item-save"
          />
        ) : (
          <GhostButton
            label={t(note ? 'curatedLists.editor.editNote' : 'curatedLists.editor.addNote')}
            disabled={running !== null}
            onPress={() => onDraft(note ?? '')}
            testID="curated-item-write"
          />
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', justifyContent: 'space-between' },
});
