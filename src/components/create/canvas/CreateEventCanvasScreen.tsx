import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { type ScrollView, StyleSheet, type TextInput, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { Screen } from '@design/layout/Screen';
import { Icon } from '@design/media/Icon';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { toggled } from '@/core/values/lists';
import {
  canSaveCreateDraft,
  isExistingCreateCanvasMode,
  resolveCreateCanvasMode,
} from '@/domain/create/canvasModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import { moveEvent, pickWhere } from '@/domain/create/location/eventWhere';
import { findVenueTimeZone, resolveVenueTimeZone } from '@/domain/create/location/venueTimeZone';
import { hasUnsavedEdits } from '@/domain/create/newEventDraft';
import { showsMatch } from '@/domain/create/worldCupCreates';
import { type CanvasProblem, useEventCanvas } from '@/hooks/create/canvas/useEventCanvas';
import { useEventDraft } from '@/hooks/create/canvas/useEventDraft';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { useCreateFlowStore, useIsDraftClosed } from '@/stores/create/useCreateFlowStore';

import { BackendLinkSection } from '../form/BackendLinkSection';
import { CreateFlowLoading } from '../form/CreateFlowLoading';
import { VibeTagsSection } from '../form/VibeTagsSection';
import { CanvasDetails } from './CanvasDetails';
import { CanvasFacts } from './CanvasFacts';
import { CanvasHostsSection } from './CanvasHostsSection';
import { CanvasLook } from './CanvasLook';
import { CanvasTitle } from './CanvasTitle';
import { CreateEventLinkImport } from './CreateEventLinkImport';
import { DraftCover } from './DraftCover';
import { DraftPreviewCard } from './DraftPreviewCard';
import { EventCoverPickerSheet } from './EventCoverPickerSheet';
import { EventPublishReview } from './EventPublishReview';
import { EventRsvpDeadlineSheet } from './EventRsvpDeadlineSheet';
import { EventWhenSheet } from './EventWhenSheet';
import { EventWhereSheet } from './EventWhereSheet';
import { OfflineEditBanner } from './OfflineEditBanner';

type Sheet = 'cover' | 'when' | 'where' | 'rsvpDeadline' | 'preview' | 'review';

/** Edits new events, drafts, published events and copies. */
export function CreateEventCanvasScreen() {
  const { t } = useAppTranslation();
  const { isReady, isCoverMissing } = useEventDraft();
  if (isReady) return <Canvas isCoverMissing={isCoverMissing} />;
  return <CreateFlowLoading title={t('create.canvas.newTitle')} />;
}

function Canvas({ isCoverMissing }: { isCoverMissing: boolean }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const titleField = useRef<TextInput>(null);
  const scroll = useRef<ScrollView>(null);
  const factsOffset = useRef(0);
  const detailsOffset = useRef(0);
  const [open, setOpen] = useState<Sheet | null>(null);
  const close = () => setOpen(null);
  const scrollTo = (y: number) => scroll.current?.scrollTo({ y, animated: true });

  function leadTo({ section, field }: CanvasProblem) {
    if (section === 'when' || section === 'where') return setOpen(section);
    if (section) close();
    if (section === 'title') titleField.current?.focus();
    // If the problem is in the details but names no field, the match is missing. The field for the match is
    // right below the facts, so scroll to the facts.
    if (section === 'details') scrollTo(field ? detailsOffset.current : factsOffset.current);
    return undefined;
  }

  const canvas = useEventCanvas({ onProblem: leadTo, onStored: () => release() });
  const { draft, edit, problem, running } = canvas;
  const isClosed = useIsDraftClosed();
  const mode = resolveCreateCanvasMode(draft.canvasMode);
  const isExisting = isExistingCreateCanvasMode(mode);
  const isEdited = hasUnsavedEdits(draft);
  // If a stored event has unsaved edits, ask before leaving. Otherwise, the member could think that the edits were
  // saved. A new event is kept as a draft, so don't ask.
  const release = useLeaveGuard(running === null && isEdited, {
    onDiscard: useCreateFlowStore.getState().discardEdits,
  });
  const timeZone = resolveVenueTimeZone(draft);

  function finish(patch: Partial<CreateDraft>) {
    edit(patch);
    close();
  }

  return (
    <Screen
      title={t(isExisting ? 'create.canvas.editTitle' : 'create.canvas.newTitle')}
      onBack={() => goBackOrHome(router)}
      actions={
        <IconButton
          icon="eye-outline"
          accessibilityLabel={t('create.canvas.preview')}
          onPress={() => setOpen('preview')}
          testID="event-canvas-preview"
        />
      }
      scrollRef={scroll}
      closed={isClosed}
      footer={
        <View style={styles.footer}>
          <OfflineEditBanner />
          <InlineError message={problem?.message} />
          <View style={styles.actions}>
            {canSaveCreateDraft(mode) && (
              <OvActionButton
                tone="secondary"
                label={t('create.canvas.saveDraft')}
                busy={running === 'save'}
                disabled={isClosed || running !== null}
                onPress={() => canvas.check() && void canvas.save()}
                style={styles.action}
                testID="event-canvas-save-draft"
              />
            )}
            <OvActionButton
              label={t(
                mode === 'EDIT_PUBLISHED' ? 'create.canvas.saveChanges' : 'create.canvas.publishEvent',
              )}
              // Saving can send the event back to review, so don't allow it when nothing has changed.
              disabled={isClosed || running !== null || (mode === 'EDIT_PUBLISHED' && !isEdited)}
              onPress={() => canvas.check() && setOpen('review')}
              style={styles.action}
              testID="event-canvas-publish"
            />
          </View>
        </View>
      }
      testID="event-canvas"
    >
      {isCoverMissing && draft.mediaUrl === (draft.editedFrom?.mediaUrl ?? '') && (
        <Notice
          tone="warning"
          message={t('create.cover.missing')}
          actionLabel={t('create.cover.choosePhoto')}
          onAction={() => setOpen('cover')}
        />
      )}
      <Touchable
        accessibilityLabel={t(draft.mediaUrl ? 'create.cover.change' : 'create.cover.add')}
        onPress={() => setOpen('cover')}
        style={styles.cover}
        testID="event-canvas-cover"
      >
        <DraftCover draft={draft} isActive={open === null} style={StyleSheet.absoluteFill} />
        <View style={styles.coverAction}>
          <Icon name={draft.mediaUrl ? 'pencil' : 'image-outline'} size={16} color="v3PhotoText" />
          <Text variant="chip" color="v3PhotoText">
            {t(draft.mediaUrl ? 'create.cover.change' : 'create.cover.add')}
          </Text>
        </View>
      </Touchable>

      <CanvasTitle
        fieldRef={titleField}
        draft={draft}
        isInvalid={problem?.section === 'title'}
        onChange={edit}
      />

      <View onLayout={({ nativeEvent }) => (factsOffset.current = nativeEvent.layout.y)}>
        <CanvasFacts draft={draft} onChange={edit} onOpen={setOpen} />
      </View>

      {showsMatch(draft) && <BackendLinkSection draft={draft} onChange={edit} />}

      {!isExisting && (
        <CreateEventLinkImport
          onOpenEvent={(id) => pushEventDetailOnce(router, { id })}
          onAttachLink={(eventLink) => edit({ eventLink })}
        />
      )}

      <View
        onLayout={({ nativeEvent }) => (detailsOffset.current = nativeEvent.layout.y)}
        style={styles.section}
      >
        <CanvasDetails
          draft={draft}
          problem={problem}
          onChange={edit}
          onPickDeadline={() => setOpen('rsvpDeadline')}
        />
      </View>

      <View style={styles.section}>
        <VibeTagsSection
          disclosure="progressive"
          category={draft.category}
          selectedTags={draft.vibeTags}
          onToggle={(tag) => edit({ vibeTags: toggled(draft.vibeTags, tag) })}
        />
        <InlineError message={problem?.field === 'vibeTags' ? problem.message : null} />
      </View>

      <CanvasHostsSection draft={draft} onChange={edit} />

      <CanvasLook draft={draft} onChange={edit} />

      <EventCoverPickerSheet visible={open === 'cover'} draft={draft} onCover={edit} onClose={close} />
      <EventWhenSheet
        visible={open === 'when'}
        value={draft}
        timeZone={timeZone}
        isOwnZone={!findVenueTimeZone(draft) && !draft.timeZone}
        error={problem?.section === 'when' ? problem.message : null}
        onDone={({ date, startTime, endTime }) => finish({ date, startTime, endTime })}
        onClose={close}
      />
      <EventWhereSheet
        visible={open === 'where'}
        value={pickWhere(draft)}
        onDone={(where) => finish(moveEvent(draft, where))}
        onClose={close}
      />
      <EventRsvpDeadlineSheet
        visible={open === 'rsvpDeadline'}
        value={draft.rsvpDeadline ?? ''}
        eventDate={draft.date}
        eventTime={draft.startTime}
        timeZone={timeZone}
        onDone={(rsvpDeadline) => finish({ rsvpDeadline })}
        onClose={close}
      />
      <BottomSheet visible={open === 'preview'} title={t('create.canvas.preview')} onClose={close}>
        <DraftPreviewCard draft={draft} />
      </BottomSheet>
      <EventPublishReview
        visible={open === 'review'}
        draft={draft}
        isPublishing={running === 'publish'}
        error={problem?.message}
        onPublish={() => void canvas.publish()}
        onChangeVisibility={() => {
          close();
          scrollTo(factsOffset.current);
        }}
        onBackToEditor={close}
      />
    </Screen>
  );
}

const sheet = StyleSheet.create({
  cover: { aspectRatio: 16 / 10, overflow: 'hidden', borderRadius: 24, backgroundColor: Colors.v3Control },
  coverAction: {
    position: 'absolute',
    right: 12,
    bottom: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: Colors.overlayStrong,
  },
  section: { gap: 14 },
  footer: { gap: 8 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  // Equal widths in every language: a long label wraps to two lines.
  action: { flexGrow: 1, flexBasis: 140 },
});
