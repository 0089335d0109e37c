import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Notice } from '@design/states/Notice';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import type { BackendResult } from '@/core/backend/result';
import { nowIso } from '@/core/time/instants';
import { type CuratedList, curatedListState } from '@/domain/curated/curatedList';
import { isPublicCuratedListDescription } from '@/domain/curated/listTexts';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import {
  type CuratedListDetail,
  invalidateCuratedListDetail,
  useCuratedListDetail,
} from '@/hooks/curated/useCuratedListDetail';
import { useEdits } from '@/hooks/forms/useEdits';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { showAppAlert } from '@/platform/feedback/alerts';
import { deleteCuratedList, updateCuratedList } from '@/services/curated/curatedListWrites';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';
import { showToast } from '@/stores/shell/useAppToastStore';

import { CuratorAccess } from '../CuratorAccess';
import { CuratedListAddEvents } from './CuratedListAddEvents';
import { CuratedListAddPlaces } from './CuratedListAddPlaces';
import { CuratedListFields } from './CuratedListFields';
import { ListedItems, type NoteDrafts } from './ListedItems';

/** Where a curator writes a list, fills it and lets it go public. */
export function CuratedListEditScreen({ listId }: { listId: string }) {
  // Read while access is still being checked.
  const detail = useCuratedListDetail(listId);
  return (
    <CuratorAccess target={{ listId }}>{() => <Editor listId={listId} detail={detail} />}</CuratorAccess>
  );
}

interface EditorProps {
  listId: string;
  detail: ReturnType<typeof useCuratedListDetail>;
}

function Editor({ listId, detail: { data, error, status, reload, change } }: EditorProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  if (data?.list) {
    const hasFailed = status === 'outdated';
    return (
      <EditForm
        key={listId}
        {...data}
        list={data.list}
        change={change}
        notice={
          hasFailed && <InlineError message={t('curatedLists.loadFailed')} onRetry={() => void reload()} />
        }
      />
    );
  }
  if (data)
    return (
      <RouteNotFoundState title={t('routeNotFound.listTitle')} message={t('routeNotFound.listUnavailable')} />
    );

  return (
    <Screen title={t('curatedLists.editor.title')} onBack={() => goBackOrHome(router)}>
      {status === 'loading' ? (
        <LoadingState variant="skeleton" bleeds />
      ) : (
        <EmptyState
          variant="card"
          title={t('curatedLists.loadFailed')}
          body={error?.userMessage}
          actionLabel={t('common.tryAgain')}
          onAction={() => void reload()}
        />
      )}
    </Screen>
  );
}

type EditFormProps = CuratedListDetail & {
  list: CuratedList;
  /** Shows what was stored before the list has been read again. */
  change: EditorProps['detail']['change'];
  notice: ReactNode;
};
type Action = 'save' | 'publish' | 'delete';

const STATE_COPY = {
  hidden: { title: 'curatedLists.hidden', message: 'curatedLists.hiddenHint' },
  draft: { title: 'curatedLists.editor.isDraft', message: 'curatedLists.editor.draftHint' },
  over: { title: 'curatedLists.editor.isPublic', message: 'curatedLists.editor.allOver' },
  public: { title: 'curatedLists.editor.isPublic', message: 'curatedLists.editor.publicHint' },
} as const;

function EditForm({ list, items, venueItems, change, notice }: EditFormProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const stored = { title: list.title, description: list.description ?? '', cityKey: list.cityKey ?? '' };
  const { form: draft, edited, hasChanges, change: edit, settle } = useEdits(stored);
  const [notes, setNotes] = useState<NoteDrafts>({});
  const listedIds = [
    ...items.map(({ eventId }) => eventId),
    ...venueItems.map(({ watchPlaceId }) => watchPlaceId),
  ].join();
  const [failure, setFailure] = useState<{ message: string; listedIds: string }>();
  // Whatever the list lacked may be there once other things are on it.
  const error = failure?.listedIds === listedIds ? failure.message : undefined;
  const { running, attempt } = useSingleAttempt<Action>();

  const isWritingNote = [
    ...items.map(({ eventId, curatorNote }) => [notes[eventId], curatorNote]),
    ...venueItems.map(({ watchPlaceId, curatorNote }) => [notes[watchPlaceId], curatorNote]),
  ].some(([note, saved]) => typeof note === 'string' && note.trim() !== (saved ?? '').trim());
  const release = useLeaveGuard(hasChanges || isWritingNote);
  const isHidden = draft.description.trim() !== '' && !isPublicCuratedListDescription(draft.description);
  const openPage = () => router.push({ pathname: '/curated-list/[id]', params: { id: list.id } });

  const run = (action: Action, work: () => Promise<BackendResult<string | null>>, onDone: () => void) =>
    void attempt(action, async () => {
      setFailure(undefined);
      const result = await work();
      if (!result.ok) {
        // Another device deleted it, or no answer came, and the list tells whether it was changed.
        if (result.error.code === 'NOT_FOUND' || (result.error.isUnanswered && action !== 'delete'))
          invalidateCuratedListDetail(list.id);
        return setFailure({ message: result.error.userMessage, listedIds });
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
  const askToDelete = () =>
    showAppAlert(t('curatedLists.editor.deleteTitle'), t('curatedLists.editor.deleteBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      {
        text: t('common.delete'),
        style: 'destructive',
        onPress: () =>
          run(
            'delete',
            () => deleteCuratedList(list.id),
            () => {
              release();
              // The page of the list may be underneath, and leads nowhere now.
              goHome(router);
              router.push({
                pathname: PROFILE_ROUTES.curatorCollections,
                params: { entityId: list.curatorEntityId },
              });
              showToast(t('curatedLists.editor.deleted'));
            },
          ),
      },
    ]);

  const isPublished = list.publishedAt !== null;
  const state = curatedListState(list);
  return (
    <Screen
      title={t('curatedLists.editor.title')}
      onBack={() => goBackOrHome(router)}
      footer={
        <View style={styles.footer}>
          <InlineError message={error} />
          {hasChanges ? (
            <OvActionButton
              label={t('common.save')}
              busy={running === 'save'}
              disabled={!draft.title.trim() || !draft.cityKey}
              onPress={save}
              testID="curated-list-save"
            />
          ) : list.isHidden ? null : (
            <OvActionButton
              tone={isPublished ? 'secondary' : 'accent'}
              label={t(isPublished ? 'curatedLists.editor.withdraw' : 'curatedLists.editor.publish')}
              busy={running === 'publish'}
              onPress={() => setPublished(!isPublished)}
              testID="curated-list-publish"
            />
          )}
        </View>
      }
      testID="curated-list-editor"
    >
      <Notice
        title={t(STATE_COPY[state].title)}
        message={t(STATE_COPY[state].message)}
        actionLabel={t('curatedLists.editor.view')}
        onAction={openPage}
      />
      <CuratedListFields
        draft={draft}
        onChange={edit}
        descriptionError={isHidden ? t('curatedLists.editor.textHidden') : undefined}
      />

      {notice}
      <ListedItems
        listId={list.id}
        items={items}
        venueItems={venueItems}
        change={change}
        drafts={notes}
        onDraft={(id, text) => setNotes((drafts) => ({ ...drafts, [id]: text }))}
      />
      <CuratedListAddEvents listId={list.id} listedIds={items.map(({ eventId }) => eventId)} />
      <CuratedListAddPlaces listId={list.id} listedIds={venueItems.map(({ watchPlaceId }) => watchPlaceId)} />
      <OvActionButton
        tone="danger"
        label={t('curatedLists.editor.delete')}
        busy={running === 'delete'}
        onPress={askToDelete}
        testID="curated-list-delete"
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ footer: { gap: 8 } });
