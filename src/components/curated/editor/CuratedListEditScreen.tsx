import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Notice } from '@design/states/Notice';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { curatedListState } from '@/domain/curated/curatedList';
import { isPublicCuratedListDescription } from '@/domain/curated/listTexts';
import { useCuratedListDetail } from '@/hooks/curated/useCuratedListDetail';
import { type EditedCuratedList, useCuratedListEditor } from '@/hooks/curated/useCuratedListEditor';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { CuratorAccess } from '../CuratorAccess';
import { CuratedListAddEvents } from './CuratedListAddEvents';
import { CuratedListAddPlaces } from './CuratedListAddPlaces';
import { CuratedListFields } from './CuratedListFields';
import { ListedItems } from './ListedItems';

export function CuratedListEditScreen({ listId }: { listId: string }) {
  // Load the list while the access check is still running.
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

const STATE_COPY = {
  hidden: { title: 'curatedLists.hidden', message: 'curatedLists.hiddenHint' },
  draft: { title: 'curatedLists.editor.isDraft', message: 'curatedLists.editor.draftHint' },
  over: { title: 'curatedLists.editor.isPublic', message: 'curatedLists.editor.allOver' },
  public: { title: 'curatedLists.editor.isPublic', message: 'curatedLists.editor.publicHint' },
} as const;

function EditForm({ notice, ...detail }: EditedCuratedList & { notice: ReactNode }) {
  const { list, items, venueItems, change } = detail;
  const { t } = useAppTranslation();
  const router = useRouter();
  const { draft, hasChanges, running, ...editor } = useCuratedListEditor(detail);
  const isHidden = draft.description.trim() !== '' && !isPublicCuratedListDescription(draft.description);
  const isPublished = list.publishedAt !== null;
  const state = curatedListState(list);
  return (
    <Screen
      title={t('curatedLists.editor.title')}
      onBack={() => goBackOrHome(router)}
      footer={
        <View style={styles.footer}>
          <InlineError message={editor.error} />
          {hasChanges ? (
            <OvActionButton
              label={t('common.save')}
              busy={running === 'save'}
              disabled={!draft.title.trim() || !draft.cityKey}
              onPress={editor.save}
              testID="curated-list-save"
            />
          ) : list.isHidden ? null : (
            <OvActionButton
              tone={isPublished ? 'secondary' : 'accent'}
              label={t(isPublished ? 'curatedLists.editor.withdraw' : 'curatedLists.editor.publish')}
              busy={running === 'publish'}
              onPress={() => editor.setPublished(!isPublished)}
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
        onAction={() => router.push({ pathname: '/curated-list/[id]', params: { id: list.id } })}
      />
      <CuratedListFields
        draft={draft}
        onChange={editor.edit}
        descriptionError={isHidden ? t('curatedLists.editor.textHidden') : undefined}
      />

      {notice}
      <ListedItems
        listId={list.id}
        items={items}
        venueItems={venueItems}
        change={change}
        drafts={editor.notes}
        onDraft={editor.writeNote}
      />
      <CuratedListAddEvents listId={list.id} listedIds={items.map(({ eventId }) => eventId)} />
      <CuratedListAddPlaces listId={list.id} listedIds={venueItems.map(({ watchPlaceId }) => watchPlaceId)} />
      <OvActionButton
        tone="danger"
        label={t('curatedLists.editor.delete')}
        busy={running === 'delete'}
        onPress={editor.askToDelete}
        testID="curated-list-delete"
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ footer: { gap: 8 } });
