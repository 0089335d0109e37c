import { Redirect, useIsFocused, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon, type IconName } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { LiveRegion } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { CREATE_PUBLISH_SUCCESS_COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  buildCameraComposerRouteParams,
  CAMERA_COMPOSER_ROUTE,
} from '@/domain/create/composer/composerRoute';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';
import {
  type CreateSuccessDestination,
  resolveCreateSuccessPrimaryDestination,
} from '@/domain/create/publish/successDestination';
import { resolveCreateSuccessPresentation } from '@/domain/create/publish/successPresentation';
import { isCreatorMediaWithdrawn, resolveCreatorMediaUiState } from '@/domain/media/creatorMediaStatus';
import { useCreatorMediaAssetStatus } from '@/hooks/media/useCreatorMediaAssetStatus';
import { useLeaveToTab } from '@/hooks/shell/useLeaveToTab';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { useCreatePublishOutcomeStore } from '@/stores/create/useCreatePublishOutcomeStore';
import { openSceneStoryViewer } from '@/stores/stories/storyViewerSession';

import { EntityLinkPicker } from './EntityLinkPicker';

type Tone = ReturnType<typeof resolveCreatorMediaUiState>['tone'];
const ICONS: Record<Tone, IconName> = {
  published: 'checkmark-circle',
  processing: 'cloud-upload-outline',
  review: 'time-outline',
  rejected: 'close-circle',
  failed: 'alert-circle',
};

function resolvePrimaryLabel({ type }: CreateSuccessDestination, outcome: CreatePublishOutcome): string {
  const copy = CREATE_PUBLISH_SUCCESS_COPY;
  if (type === 'live_camera') return copy.resumeLiveCamera;
  if (type === 'event') return copy.viewEvent;
  if (type === 'pulse') return copy.viewHighlight;
  if (type === 'create') return copy.backToCreate;
  return outcome.contentKind === 'story' ? copy.viewScene : copy.viewClip;
}

export function CreateSuccessScreen() {
  const [outcome] = useState(() => useCreatePublishOutcomeStore.getState().lastOutcome);
  useEffect(() => void useCreatePublishOutcomeStore.getState().consumeOutcome(), []);
  // After a page reload, there is no result to show.
  return outcome ? <Outcome outcome={outcome} /> : <Redirect href="/(tabs)" />;
}

function Outcome({ outcome }: { outcome: CreatePublishOutcome }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const leaveToTab = useLeaveToTab();
  // Limit the picture's height, so that the text stays visible on a short screen.
  const pictureHeight = useResponsive().rh(26, 120, 224);
  const { creatorMediaAssetId, mediaUrl, mediaType, promotable } = outcome;
  const status = useCreatorMediaAssetStatus(creatorMediaAssetId, outcome.creatorMediaAssetStatus);
  const followed = { ...outcome, creatorMediaAssetStatus: status ?? undefined };
  const { variant, title, subtitle, showManageEvents } = resolveCreateSuccessPresentation(followed);
  const destination = resolveCreateSuccessPrimaryDestination(followed, variant);
  const isCapture = outcome.publishKind === 'pulse_clip';
  const isGone = useIsFocused() && isCapture && isCreatorMediaWithdrawn(status);
  useEffect(() => {
    if (isGone) goBackOrHome(router);
  }, [isGone, router]);
  const mediaTone = creatorMediaAssetId ? resolveCreatorMediaUiState(status).tone : 'published';
  // An event is published even if its cover failed, so only a capture depends on the media's status.
  const tone = isCapture ? mediaTone : outcome.pendingReview ? 'review' : 'published';
  const hasFailed = tone === 'rejected' || tone === 'failed';
  const creditedEventId =
    outcome.professionalEntityLinkStatus === 'multiple_claimed_entities' && outcome.serverEventId;

  function open() {
    if (destination.type === 'live_camera') router.replace(destination.href);
    else if (destination.type === 'event') pushEventDetailOnce(router, { id: destination.eventId });
    else if (destination.type === 'create') leaveToTab('create');
    else if (
      destination.type === 'pulse' ||
      openSceneStoryViewer(router, [destination.story], destination.story) === 'expired'
    )
      leaveToTab('pulse');
  }

  function captureAgain() {
    const params = buildCameraComposerRouteParams({
      initialMode: variant === 'pulse_highlight' ? 'highlight' : 'scene',
      sourceSurface: 'create_tab',
    });
    router.replace({ pathname: CAMERA_COMPOSER_ROUTE, params });
  }

  return (
    <Screen
      testID="create-success-screen"
      contentStyle={styles.content}
      footer={
        <View style={styles.actions}>
          {!hasFailed && (
            <OvActionButton
              label={resolvePrimaryLabel(destination, outcome)}
              onPress={open}
              testID="create-success-primary"
            />
          )}
          {isCapture && (
            <OvActionButton
              tone={hasFailed ? 'accent' : 'secondary'}
              label={CREATE_PUBLISH_SUCCESS_COPY.createAnotherClip}
              onPress={captureAgain}
              testID="create-success-secondary"
            />
          )}
          {showManageEvents && (
            <OvActionButton
              tone="secondary"
              label={CREATE_PUBLISH_SUCCESS_COPY.manageEvents}
              onPress={() =>
                router.dismissTo(variant === 'live_session' ? '/create/manage?tab=lives' : '/create/manage')
              }
              testID="create-success-secondary"
            />
          )}
          {promotable && (
            <GhostButton
              label={t('create.promotion.title')}
              onPress={() => router.replace({ pathname: '/create/promote', params: promotable })}
              testID="create-success-promote"
            />
          )}
          <GhostButton
            label={t('common.done')}
            onPress={() => goBackOrHome(router)}
            testID="create-success-done"
          />
        </View>
      }
    >
      {mediaUrl && mediaType === 'image' ? (
        <SceneImage source={{ uri: mediaUrl }} style={[styles.picture, { height: pictureHeight }]} />
      ) : null}
      <Icon name={ICONS[tone]} size={48} color={hasFailed ? 'createError' : 'v3Accent'} style={styles.icon} />
      <LiveRegion says={[title, subtitle]} style={styles.texts}>
        <Text variant="screenTitle" role="heading" style={styles.text}>
          {title}
        </Text>
        <Text color="v3TextSecondary" style={styles.text}>
          {subtitle}
        </Text>
      </LiveRegion>
      {creditedEventId ? <EntityLinkPicker eventId={creditedEventId} /> : null}
    </Screen>
  );
}

const sheet = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  picture: {
    aspectRatio: 3 / 4,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
  },
  icon: { alignSelf: 'center' },
  texts: { gap: 8, maxWidth: 480 },
  text: { textAlign: 'center' },
  actions: { gap: 8 },
});
