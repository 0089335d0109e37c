import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { type ScrollView, StyleSheet, TextInput, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { ChipGroup } from '@design/choices/ChipGroup';
import { ChoiceField } from '@design/forms/ChoiceField';
import { Screen } from '@design/layout/Screen';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon } from '@design/media/Icon';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  canSaveCreateDraft,
  isExistingCreateCanvasMode,
  resolveCreateCanvasMode,
} from '@/domain/create/canvasModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import {
  DEFAULT_EVENT_EFFECT_ID,
  EVENT_EFFECT_OPTIONS,
  EVENT_THEME_IDS,
  isEventEffectId,
  isEventThemeId,
  recommendEventThemeFromVibes,
} from '@/domain/create/eventPresentation';
import { moveEvent, pickWhere } from '@/domain/create/location/eventWhere';
import { resolveVenueTimeZone } from '@/domain/create/location/venueTimeZone';
import { formatCreateWhereSummary } from '@/domain/create/location/whereSummary';
import { MAX_TITLE_LENGTH } from '@/domain/create/publishReadiness';
import {
  CREATE_TITLE_STYLE_OPTIONS,
  normalizeCreateTitleStyleId,
  resolveCreateTitleTextStyle,
} from '@/domain/create/titleStyles';
import { formatCreateWhenSummary } from '@/domain/create/when/eventWhen';
import { showsMatch } from '@/domain/create/worldCupCreates';
import { changeCreateCategory } from '@/domain/create/worldCupLinkage';
import { EVENT_VISIBILITIES } from '@/domain/events/access/eventVisibility';
import { CREATE_EVENT_CATEGORIES } from '@/domain/events/categories/eventCategories';
import { type CanvasProblem, useEventCanvas } from '@/hooks/create/canvas/useEventCanvas';
import { useEventDraft } from '@/hooks/create/canvas/useEventDraft';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

import { BackendLinkSection } from '../form/BackendLinkSection';
import { CreateFlowLoading } from '../form/CreateFlowLoading';
import { VibeTagsSection } from '../form/VibeTagsSection';
import { CanvasDetails } from './CanvasDetails';
import { CanvasHostsSection } from './CanvasHostsSection';
import { CreateEventLinkImport } from './CreateEventLinkImport';
import { DraftCover } from './DraftCover';
import { DraftPreviewCard } from './DraftPreviewCard';
import { EventCoverPickerSheet } from './EventCoverPickerSheet';
import { EventPublishReview } from './EventPublishReview';
import { EventRsvpDeadlineSheet } from './EventRsvpDeadlineSheet';
import { EventWhenSheet } from './EventWhenSheet';
import { EventWhereSheet } from './EventWhereSheet';
import { OfflineEditBanner } from './OfflineEditBanner';

const AUTOMATIC = 'automatic';
/** What a letter of the title takes up, and what lies beside the title. */
const TITLE_LETTER_WIDTH = 16;
const TITLE_MARGINS = 32;

type Sheet = 'cover' | 'when' | 'where' | 'rsvpDeadline' | 'preview' | 'review';

/** The editor of events: new ones, drafts, published ones and copies. */
export function CreateEventCanvasScreen() {
  const { t } = useAppTranslation();
  const { isReady, isCoverMissing } = useEventDraft();
  if (isReady) return <Canvas isCoverMissing={isCoverMissing} />;
  return <CreateFlowLoading title={t('create.canvas.newTitle')} />;
}

function Canvas({ isCoverMissing }: { isCoverMissing: boolean }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const router = useRouter();
  const titleField = useRef<TextInput>(null);
  const scroll = useRef<ScrollView>(null);
  const { width } = useResponsive();
  const factsOffset = useRef(0);
  const detailsOffset = useRef(0);
  const [open, setOpen] = useState<Sheet | null>(null);
  const close = () => setOpen(null);
  const scrollTo = (y: number) => scroll.current?.scrollTo({ y, animated: true });

  function leadTo({ section, field }: CanvasProblem) {
    if (section === 'when' || section === 'where') return setOpen(section);
    if (section) close();
    if (section === 'title') titleField.current?.focus();
    // Without a field of its own, it is the match that is missing.
    if (section === 'details') scrollTo(field ? detailsOffset.current : factsOffset.current);
    return undefined;
  }

  const canvas = useEventCanvas({ onProblem: leadTo, onStored: () => release() });
  const { draft, edit, problem, running } = canvas;
  const titlePlaceholder = t('create.canvas.titlePlaceholder');
  const shownTitle = draft.title || titlePlaceholder;
  const titleLineLength = Math.floor((width - TITLE_MARGINS) / TITLE_LETTER_WIDTH);
  const mode = resolveCreateCanvasMode(draft.canvasMode);
  const isExisting = isExistingCreateCanvasMode(mode);
  const [opened] = useState(draft);
  // A new event waits in the app. What was changed on a stored one would be lost.
  const release = useLeaveGuard(
    isExisting && draft !== opened && JSON.stringify(draft) !== JSON.stringify(opened),
  );
  const timeZone = resolveVenueTimeZone(draft);
  const titleStyleId = normalizeCreateTitleStyleId(draft.titleStyleId);

  function finish(patch: Partial<CreateDraft>) {
    edit(patch);
    close();
  }

  const toggleVibe = (tag: string) =>
    edit({
      vibeTags: draft.vibeTags.includes(tag)
        ? draft.vibeTags.filter((other) => other !== tag)
        : [...draft.vibeTags, tag],
    });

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
                disabled={running !== null}
                onPress={() => canvas.check() && void canvas.save()}
                style={styles.action}
                testID="event-canvas-save-draft"
              />
            )}
            <OvActionButton
              label={t(
                mode === 'EDIT_PUBLISHED' ? 'create.canvas.saveChanges' : 'create.canvas.publishEvent',
              )}
              disabled={running !== null}
              onPress={() => canvas.check() && setOpen('review')}
              style={styles.action}
              testID="event-canvas-publish"
            />
          </View>
        </View>
      }
      testID="event-canvas"
    >
      {isCoverMissing && draft.mediaUrl === '' && (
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

      <View style={styles.heading}>
        <TextInput
          ref={titleField}
          accessibilityLabel={t('create.canvas.titleLabel')}
          aria-invalid={problem?.section === 'title'}
          placeholder={titlePlaceholder}
          placeholderTextColor={colors.v3TextMuted}
          value={draft.title}
          onChangeText={(title) => edit({ title: title.replaceAll('\n', ' ') })}
          maxLength={MAX_TITLE_LENGTH}
          multiline
          // Phones grow the field by themselves.
          numberOfLines={Math.ceil((shownTitle.length + 1) / titleLineLength)}
          style={[styles.title, resolveCreateTitleTextStyle(titleStyleId)]}
          testID="event-canvas-title"
        />
        <ChipGroup
          compact
          label={t('create.canvas.titleStyle')}
          choices={CREATE_TITLE_STYLE_OPTIONS.map(({ id }) => ({
            value: id,
            label: t(`create.titleStyles.${id}`),
          }))}
          value={titleStyleId}
          onChange={(id) => edit({ titleStyleId: id })}
        />
      </View>

      <View onLayout={({ nativeEvent }) => (factsOffset.current = nativeEvent.layout.y)}>
        <ListGroup>
          <ListRow
            icon="calendar-outline"
            title={formatCreateWhenSummary(draft)}
            subtitle={t('create.canvas.when')}
            onPress={() => setOpen('when')}
            testID="event-canvas-when"
          />
          <ListRow
            icon="location-outline"
            title={formatCreateWhereSummary(draft)}
            subtitle={t('create.canvas.where')}
            onPress={() => setOpen('where')}
            testID="event-canvas-where"
          />
          <ChoiceField
            inGroup
            icon="eye-outline"
            label={t('create.canvas.visibility')}
            choices={EVENT_VISIBILITIES.map((value) => ({
              value,
              label: t(`createSettings.${value}`),
              note: t(`createSettings.visibilityOptions.${value}`),
            }))}
            value={draft.visibility}
            onChange={(visibility) => edit({ visibility })}
            testID="event-canvas-visibility"
          />
          <ChoiceField
            inGroup
            icon="grid-outline"
            label={t('create.canvas.category')}
            choices={CREATE_EVENT_CATEGORIES.map((value) => ({
              value,
              label: t(`create.categories.${value}`),
            }))}
            value={draft.category ?? 'general_event'}
            onChange={(category) => edit(changeCreateCategory(draft, category))}
            testID="event-canvas-category"
          />
        </ListGroup>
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
          onToggle={toggleVibe}
        />
        <InlineError message={problem?.field === 'vibeTags' ? problem.message : null} />
      </View>

      <CanvasHostsSection draft={draft} onChange={edit} />

      <View style={styles.section}>
        <SectionHeader title={t('create.look.title')} subtitle={t('create.look.subtitle')} />
        <ChipGroup
          compact
          label={t('create.look.theme')}
          choices={[
            {
              value: AUTOMATIC,
              label: t('create.look.automatic', {
                theme: t(`create.themes.${recommendEventThemeFromVibes(draft.vibeTags)}`),
              }),
            },
            ...EVENT_THEME_IDS.map((id) => ({ value: id, label: t(`create.themes.${id}`) })),
          ]}
          value={isEventThemeId(draft.themeId) ? draft.themeId : AUTOMATIC}
          onChange={(id) => edit({ themeId: id === AUTOMATIC ? undefined : id })}
        />
        <ChipGroup
          compact
          label={t('create.look.effect')}
          choices={EVENT_EFFECT_OPTIONS.map(({ id }) => ({ value: id, label: t(`create.effects.${id}`) }))}
          value={isEventEffectId(draft.effectId) ? draft.effectId : DEFAULT_EVENT_EFFECT_ID}
          onChange={(effectId) => edit({ effectId })}
        />
      </View>

      <EventCoverPickerSheet visible={open === 'cover'} draft={draft} onCover={edit} onClose={close} />
      <EventWhenSheet
        visible={open === 'when'}
        value={draft}
        timeZone={timeZone}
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
  heading: { gap: 10 },
  title: { minHeight: 48, padding: 0, color: Colors.v3Text, outlineWidth: 0, verticalAlign: 'top' },
  section: { gap: 14 },
  footer: { gap: 8 },
  actions: { flexDirection: 'row', gap: 10 },
  // Each as wide as its words, before they share what is left.
  action: { flexGrow: 1, flexShrink: 1 },
});
