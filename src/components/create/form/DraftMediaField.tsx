import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { SceneImage } from '@design/media/SceneImage';
import { LiveText } from '@design/states/LiveRegion';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { VideoOnHold } from '@/components/media/VideoOnHold';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isGif } from '@/domain/media/mediaPaths';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { showAppAlert } from '@/platform/feedback/alerts';
import {
  pickPhoto,
  type PickRefusal,
  pickSceneMediaFromLibrary,
  pickVideo,
} from '@/platform/media/photoPicker';
import { StoryVideo } from '@/platform/media/StoryVideo';
import type { VideoFailure } from '@/platform/media/videoPicture';
import { explainUnreadableFile } from '@/services/media/unreadableFile';
import { isLocalMediaReadable } from '@/services/media/uploadBody';

type PickedMedia = Pick<CreateDraft, 'mediaUrl' | 'mediaType'>;

interface DraftMediaFieldProps {
  draft: PickedMedia;
  onChange: (patch: PickedMedia) => void;
}

type Source = 'library' | 'camera' | 'videoCamera';

async function pickFrom(source: Source): Promise<{ ok: true; media: PickedMedia } | PickRefusal> {
  if (source === 'library') {
    const picked = await pickSceneMediaFromLibrary({ quality: 1 });
    if (!picked.ok) return picked;
    const { uri, mediaType, mimeType } = picked.media;
    const isMovingPicture = mediaType === 'image' && isGif(uri, mimeType);
    return { ok: true, media: { mediaUrl: uri, mediaType: isMovingPicture ? 'gif' : mediaType } };
  }
  const isVideo = source === 'videoCamera';
  const picked = await (isVideo ? pickVideo('camera') : pickPhoto({ source }));
  if (!picked.ok) return picked;
  return { ok: true, media: { mediaUrl: picked.uri, mediaType: isVideo ? 'video' : 'image' } };
}

export function DraftMediaField({ draft: { mediaUrl, mediaType }, onChange }: DraftMediaFieldProps) {
  const { t } = useAppTranslation();
  const { running, attempt } = useSingleAttempt<Source>();
  const [isMissing, setMissing] = useState(false);
  const [failure, setFailure] = useState<VideoFailure | null>(null);
  const [openedWith] = useState(mediaUrl);

  const takeOut = useEffectEvent(() => {
    onChange({ mediaUrl: '', mediaType: 'image' });
    setMissing(true);
  });
  // A browser can't read files that were picked during an earlier visit.
  useEffect(() => {
    if (!isLocalMediaUri(mediaUrl)) return undefined;
    let isShown = true;
    void isLocalMediaReadable(mediaUrl).then((isReadable) => {
      if (isShown && !isReadable) takeOut();
    });
    return () => void (isShown = false);
  }, [mediaUrl]);

  const pick = (source: Source) =>
    void attempt(source, async () => {
      const picked = await pickFrom(source);
      if (picked.ok) onChange(picked.media);
      else if (picked.reason === 'failed') explainUnreadableFile();
      else if (picked.reason === 'permission_denied')
        showAppAlert(t('create.draftMedia.notPickedTitle'), t('create.draftMedia.notPickedBody'));
    });

  return (
    <View style={styles.section}>
      <Text role="heading" variant="cardTitle">
        {t('create.draftMedia.title')}
      </Text>
      {mediaUrl ? (
        <>
          <View style={styles.preview} testID="create-draft-media">
            {mediaType === 'video' ? (
              <>
                <StoryVideo uri={mediaUrl} paused onFailureChange={setFailure} />
                <VideoOnHold />
              </>
            ) : (
              <SceneImage source={{ uri: mediaUrl }} contentFit="cover" style={StyleSheet.absoluteFill} />
            )}
          </View>
          <LiveText
            id={mediaUrl}
            onlyChanges={mediaUrl === openedWith}
            variant="supporting"
            color="v3TextSecondary"
          >
            {t(`create.draftMedia.selected.${mediaType}`)}
          </LiveText>
          {mediaType === 'video' && failure === 'unsupported' && (
            <Notice
              tone="warning"
              title={t('states.videoUnsupported')}
              message={t('create.capturedMedia.unsupported')}
            />
          )}
        </>
      ) : null}
      {isMissing && !mediaUrl && <Notice tone="warning" message={t('create.draftMedia.gone')} />}
      <View style={styles.actions}>
        <OvActionButton
          tone="secondary"
          icon="images-outline"
          label={t(`create.draftMedia.${mediaUrl ? 'replace' : 'library'}`)}
          busy={running === 'library'}
          onPress={() => pick('library')}
          style={styles.action}
          testID="create-draft-media-library"
        />
        <OvActionButton
          tone="secondary"
          icon="camera-outline"
          label={t('create.draftMedia.camera')}
          busy={running === 'camera'}
          onPress={() => pick('camera')}
          style={styles.action}
          testID="create-draft-media-camera"
        />
      </View>
      {mediaUrl ? (
        <GhostButton
          label={t('create.draftMedia.remove')}
          onPress={() => onChange({ mediaUrl: '', mediaType: 'image' })}
          testID="create-draft-media-remove"
        />
      ) : (
        <GhostButton
          label={t('create.cover.recordVideo')}
          disabled={running !== null}
          onPress={() => pick('videoCamera')}
          testID="create-draft-media-record"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  preview: { height: 200, borderRadius: 20, overflow: 'hidden' },
  actions: { flexDirection: 'row', gap: 10 },
  action: { flex: 1 },
});
