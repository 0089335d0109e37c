import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Icon } from '@design/media/Icon';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { ListGroup } from '@design/surfaces/ListGroup';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isExistingCreateCanvasMode, resolveCreateCanvasMode } from '@/domain/create/canvasModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import { formatCreateWhereSummary } from '@/domain/create/location/whereSummary';
import { hasEventTitle, hasEventWhen, hasEventWhere } from '@/domain/create/publishReadiness';
import { formatCreateWhenSummary } from '@/domain/create/when/eventWhen';
import { inferResidentialLocation } from '@/domain/events/access/locationAccess';

import { DraftCover } from './DraftCover';

interface EventPublishReviewProps {
  visible: boolean;
  draft: CreateDraft;
  isPublishing: boolean;
  error?: string;
  onPublish: () => void;
  onChangeVisibility: () => void;
  onBackToEditor: () => void;
}

export function EventPublishReview({
  visible,
  draft,
  isPublishing,
  error,
  onPublish,
  onChangeVisibility,
  onBackToEditor,
}: EventPublishReviewProps) {
  const { t } = useAppTranslation();
  const mode = resolveCreateCanvasMode(draft.canvasMode);
  const isPublished = isExistingCreateCanvasMode(mode) && mode !== 'EDIT_DRAFT';
  const { visibility } = draft;
  const requirements = [
    { key: 'Title', isMet: hasEventTitle(draft), detail: draft.title.trim() },
    { key: 'When', isMet: hasEventWhen(draft), detail: formatCreateWhenSummary(draft) },
    { key: 'Where', isMet: hasEventWhere(draft), detail: formatCreateWhereSummary(draft) },
    {
      key: 'Visibility',
      isMet: true,
      detail: `${t(`createSettings.${visibility}`)} · ${t(`createSettings.visibilityOptions.${visibility}`)}`,
    },
  ] as const;

  return (
    <BottomSheet
      visible={visible}
      dismissible={!isPublishing}
      heightRatio={0.92}
      title={t(isPublished ? 'create.review.titleChanges' : 'create.review.title')}
      subtitle={t(isPublished ? 'create.review.subtitleChanges' : 'create.review.subtitle')}
      onClose={onBackToEditor}
      footer={
        <>
          <InlineError message={error} />
          <OvActionButton
            label={t(isPublished ? 'create.canvas.saveChanges' : 'create.canvas.publishEvent')}
            busy={isPublishing}
            disabled={requirements.some(({ isMet }) => !isMet)}
            onPress={onPublish}
            testID="event-canvas-confirm-publish"
          />
          <GhostButton
            label={t('create.review.backToEditor')}
            disabled={isPublishing}
            onPress={onBackToEditor}
            testID="event-canvas-confirm-cancel"
          />
        </>
      }
      testID="event-publish-review"
    >
      <DraftCover draft={draft} style={styles.cover} />
      <ListGroup>
        {requirements.map(({ key, isMet, detail }) => (
          <View
            key={key}
            accessible
            role="group"
            accessibilityLabel={`${t(`create.review.req${key}`)}. ${detail}`}
            style={styles.requirement}
            testID={`event-publish-review-req-${key.toLowerCase()}`}
          >
            <Icon
              name={isMet ? 'checkmark-circle' : 'ellipse-outline'}
              color={isMet ? 'v3Accent' : 'v3TextMuted'}
            />
            <View style={styles.texts}>
              <Text variant="metadata" color="v3TextMuted">
                {t(`create.review.req${key}`)}
              </Text>
              <Text variant="body">{detail}</Text>
            </View>
          </View>
        ))}
      </ListGroup>
      <GhostButton
        label={t('create.review.changeVisibility')}
        disabled={isPublishing}
        onPress={onChangeVisibility}
        testID="event-canvas-confirm-edit-visibility"
      />
      <Notice icon="shield-checkmark-outline" message={t(`create.review.access.${visibility}`)} />
      {inferResidentialLocation(draft) && (
        <Notice
          icon="lock-closed-outline"
          message={t(`create.review.access.${visibility === 'public' ? 'homeOrVenue' : 'home'}`)}
        />
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  cover: { height: 140, borderRadius: 16 },
  requirement: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  texts: { flex: 1, gap: 2 },
});
