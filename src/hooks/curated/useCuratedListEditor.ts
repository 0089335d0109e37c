import { useRouter } from 'expo-router';
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendResult } from '@/core/backend/result';
import { nowIso } from '@/core/time/instants';
import type { CuratedList } from '@/domain/curated/curatedList';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useEdits } from '@/hooks/forms/useEdits';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { deleteCuratedList, updateCuratedList } from '@/services/curated/curatedListWrites';
import { goHome } from '@/services/shell/navigation/leaveScreen';
import { showToast } from '@/stores/shell/useAppToastStore';

import { type CuratedListDetail, invalidateCuratedListDetail } from './useCuratedListDetail';

/** Unsaved notes, by the id of their item. */
export type NoteDrafts = Readonly<Record<string, string | undefined>>;

export type ChangeCuratedListDetail = (update: (detail: CuratedListDetail) => CuratedListDetail) => void;

export interface EditedCuratedList extends CuratedListDetail {
  list: CuratedList;
  change: ChangeCuratedListDetail;
}

export function useCuratedListEditor({ list, items, venueItems, change }: EditedCuratedList) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const stored = { title: list.title, description: list.description ?? '', cityKey: list.cityKey ?? '' };
  const { form: draft, edited, hasChanges, change: edit, settle } = useEdits(stored);
  const [notes, setNotes] = useState<NoteDrafts>({});
  const [failure, setFailure] = useState<{ message: string; listed: string }>();
  const { running, attempt } = useSingleAttempt<'save' | 'publish' | 'delete'>();

  const entries = [
    ...items.map(({ eventId, curatorNote }) => ({ id: eventId, curatorNote })),
    ...venueItems.map(({ watchPlaceId, curatorNote }) => ({ id: watchPlaceId, curatorNote })),
  ];
  /**
   * A failure message disappears when this changes. For example, an empty list couldn't be published and now has an
   * item, or a change was saved although its response got lost.
   */
  const listed = JSON.stringify([stored, list.publishedAt !== null, entries.map(({ id }) => id)]);
  const isWritingNote = entries.some(({ id, curatorNote }) => {
    const note = notes[id];
    return note !== undefined && note.trim() !== (curatorNote ?? '').trim();
  });
  const release = useLeaveGuard(hasChanges || isWritingNote);

  const run = (
    action: NonNullable<typeof running>,
    work: () => Promise<BackendResult<string | null>>,
    onDone: () => void,
  ) =>
    void attempt(action, async () => {
      setFailure(undefined);
      const result = await work();
      if (!result.ok) {
        // Another device may have deleted the list, or the response got lost. Reload the list to see what has changed.
        if (result.error.code === 'NOT_FOUND' || (result.error.isUnanswered && action !== 'delete'))
          invalidateCuratedListDetail(list.id);
        return setFailure({ message: result.error.userMessage, listed });
      }
      onDone();
      return invalidateCuratedListDetail(list.id);
    });

  const showStored = (written: Partial<CuratedList>) =>
    change((detail) => ({ ...detail, list: detail.list && { ...detail.list, ...written } }));

  const save = () =>
    run(
      'save',
      () => updateCuratedList(list.id, edited),
      () => {
        showStored(edited);
        settle(draft);
        showToast(t('curatedLists.editor.saved'));
      },
    );

  const setPublished = (isPublished: boolean) =>
    run(
      'publish',
      () => updateCuratedList(list.id, { isPublished }),
      () => {
        showStored({ publishedAt: isPublished ? nowIso() : null });
        showToast(t(isPublished ? 'curatedLists.editor.published' : 'curatedLists.editor.withdrawn'));
      },
    );

  const deleteList = () =>
    run(
      'delete',
      () => deleteCuratedList(list.id),
      () => {
        release();
        showToast(t('curatedLists.editor.deleted'));
        if (!isInSight()) return;
        // Go home first, to close the deleted list's own page, which may be open underneath.
        goHome(router);
        router.push({
          pathname: PROFILE_ROUTES.curatorCollections,
          params: { entityId: list.curatorEntityId },
        });
      },
    );

  return {
    draft,
    edit,
    hasChanges,
    notes,
    writeNote: (itemId: string, text: string | undefined) =>
      setNotes((drafts) => ({ ...drafts, [itemId]: text })),
    running,
    error: failure?.listed === listed ? failure.message : undefined,
    save,
    setPublished,
    askToDelete: () =>
      showAppAlert(t('curatedLists.editor.deleteTitle'), t('curatedLists.editor.deleteBody'), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('common.delete'), style: 'destructive', onPress: deleteList },
      ]),
  };
}
