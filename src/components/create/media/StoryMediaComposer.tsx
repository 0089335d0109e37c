import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GhostButton } from '@design/buttons/GhostButton';
import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { resolveTopSafePadding } from '@design/layout/safeArea';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { Badge } from '@design/surfaces/Badge';
import { ListRow } from '@design/surfaces/ListRow';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resolveCapturedMediaPostLabel } from '@/domain/media/publishModes';
import type { useCapturePublish } from '@/hooks/create/capture/useCapturePublish';
import type { useResolvedPhysicalCreateLocationContext } from '@/hooks/create/location/useResolvedPhysicalCreateLocationContext';
import { showAppAlert } from '@/platform/feedback/alerts';
import type { VideoFailure } from '@/platform/media/videoPicture';

import { AUDIENCES, CaptureShareSheet, DESTINATIONS } from './CaptureShareSheet';
import { CreateMediaPreviewCore } from './CreateMediaPreviewCore';
import { StoryComposerStickerTray } from './StoryComposerStickerTray';
import { StoryComposerToolRail } from './StoryComposerToolRail';
import { StoryMediaOverlayLayer } from './StoryMediaOverlayLayer';

interface StoryMediaComposerProps {
  media: CapturedMedia;
  post: ReturnType<typeof useCapturePublish>;
  city: ReturnType<typeof useResolvedPhysicalCreateLocationContext>;
  isOnAir?: boolean;
  onRetake: () => void;
}

export function StoryMediaComposer({
  media,
  post,
  city,
  isOnAir = false,
  onRetake,
}: StoryMediaComposerProps) {
  const { t } = useAppTranslation();
  const insets = useSafeAreaInsets();
  const isFocused = useIsFocused();
  const [open, setOpen] = useState<'text' | 'sticker' | 'share' | null>(null);
  const [hasSticker, setHasSticker] = useState(false);
  const [failure, setFailure] = useState<VideoFailure | null>(null);
  const { isPublishing, destination, visibility } = post;
  const cityName = localizeStoredCityName(city.context.cityName, city.context.cityKey, t);
  const close = () => setOpen(null);

  const labelOf = <Value extends string>(
    choices: readonly { value: Value; label: Parameters<typeof t>[0] }[],
    chosen: Value,
  ) => choices.flatMap(({ value, label }) => (value === chosen ? t(label) : []));
  const summary = [
    ...(post.publishMode === 'live_clip' ? [] : labelOf(DESTINATIONS, destination)),
    ...(post.isForGuestsOnly && visibility !== 'private' ? [t('create.linkedEvent.guests')] : []),
    ...(post.isForGuestsOnly && visibility === 'public' ? [] : labelOf(AUDIENCES, visibility)),
    cityName || t('create.cameraComposer.chooseCity'),
  ].join(' · ');

  function askToRetake() {
    showAppAlert(
      t('create.cameraComposer.discardMediaTitle'),
      t('create.cameraComposer.discardMediaMessage'),
      [
        { text: t('create.cameraComposer.discardMediaKeepEditing'), style: 'cancel' },
        { text: t('create.cameraComposer.discardMediaDiscard'), style: 'destructive', onPress: onRetake },
      ],
    );
  }

  function publish() {
    if (post.publish()) return;
    showAppAlert(t('create.cameraComposer.chooseCityTitle'), t('create.cameraComposer.chooseCity'), [
      { text: t('create.liveHost.chooseCity'), onPress: () => setOpen('share') },
    ]);
  }

  return (
    <View style={styles.face} testID="story-media-composer">
      <CreateMediaPreviewCore
        media={media}
        paused={!isFocused}
        // During a broadcast, the audience would hear the video's sound.
        muted={isOnAir}
        onFailureChange={setFailure}
      />
      <StoryMediaOverlayLayer
        overlayText={post.overlayText}
        onOverlayTextChange={post.setOverlayText}
        isTextEditing={open === 'text'}
        onTextEditingChange={(isEditing) => setOpen(isEditing ? 'text' : null)}
        locationSticker={hasSticker ? cityName : null}
        onRemoveLocationSticker={() => setHasSticker(false)}
      />

      {open !== 'text' && (
        <>
          <IconButton
            icon="close"
            variant="photo"
            accessibilityLabel={t('create.cameraComposer.retake')}
            disabled={isPublishing}
            onPress={askToRetake}
            style={[styles.retake, { top: resolveTopSafePadding(insets.top, 8) }]}
            testID="story-composer-retake"
          />
          {isOnAir && (
            <Badge
              tone="live"
              label={t('create.cameraComposer.liveNow')}
              style={[styles.onAir, { top: resolveTopSafePadding(insets.top, 8) + 10 }]}
            />
          )}
          <StoryComposerToolRail
            activeTool={hasSticker ? 'sticker' : null}
            disabled={isPublishing}
            onToolPress={setOpen}
          />
          <SchemeLinearGradient
            colors={['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.84)']}
            style={[styles.panel, { paddingBottom: Math.max(insets.bottom, 16) }]}
          >
            {failure === 'unsupported' && (
              <Notice
                tone="warning"
                title={t('states.videoUnsupported')}
                message={t('create.capturedMedia.unsupported')}
              />
            )}
            <InlineError
              title={post.error ? t('create.cameraComposer.uploadFailedKicker') : undefined}
              message={failure === 'unreadable' ? t('create.capturedMedia.unreadable') : post.error}
              testID="story-publish-error"
            />
            <ListRow
              title={post.caption.trim() || t('create.cameraComposer.addCaption')}
              subtitle={summary}
              numberOfLines={2}
              disabled={isPublishing}
              onPress={() => setOpen('share')}
              testID="story-share-summary"
            />
            {/* Above the publish button, so that a second tap on "Publish" doesn't cancel. */}
            {isPublishing && (
              <GhostButton label={t('common.cancel')} onPress={post.cancel} testID="story-publish-cancel" />
            )}
            <OvActionButton
              label={
                isPublishing
                  ? t('create.cameraComposer.uploading')
                  : post.error
                    ? t('create.cameraComposer.retryUpload')
                    : resolveCapturedMediaPostLabel(post.publishMode)
              }
              busy={isPublishing}
              disabled={failure === 'unreadable'}
              onPress={publish}
              testID="story-publish"
            />
          </SchemeLinearGradient>
        </>
      )}

      <StoryComposerStickerTray
        visible={open === 'sticker'}
        cityName={cityName}
        showLocationSticker={hasSticker}
        onToggleLocationSticker={() => setHasSticker(!hasSticker)}
        onClose={close}
      />
      <CaptureShareSheet
        visible={open === 'share'}
        onClose={close}
        post={post}
        city={city.context}
        onSelectCity={city.onSelectCity}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  face: { flex: 1, backgroundColor: 'black' },
  retake: { position: 'absolute', left: 16 },
  onAir: { position: 'absolute', alignSelf: 'center' },
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    gap: 8,
    paddingTop: 40,
    paddingHorizontal: 16,
  },
});
