import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { OravineV3 } from '@design/tokens/brandPalette';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MediaLoading } from '@/components/media/MediaLoading';
import { formatPlayTime } from '@/core/format/playTime';
import type { DmMessageContent } from '@/domain/messages/dmMessage';
import { fitMessageMedia } from '@/domain/messages/messageMedia';
import { InlineVideo } from '@/platform/media/InlineVideo';
import { closeMicrophone } from '@/platform/media/microphone';
import type { VideoFailure } from '@/platform/media/videoPicture';
import { resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';
import {
  registerActiveVoicePlayback,
  unregisterActiveVoicePlayback,
} from '@/services/messages/voicePlayback';

import { PlayTrack } from './PlayTrack';

const AT_START = { positionMs: 0, durationMs: 0 };

type VideoMessageBubbleProps = { content: DmMessageContent; writtenBy: string };

export function VideoMessageBubble({ content, writtenBy }: VideoMessageBubbleProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const [url, setUrl] = useState<string | null>(null);
  const [isPlaying, setPlaying] = useState(false);
  const [isMuted, setMuted] = useState(true);
  const [status, setStatus] = useState<'unopened' | 'loading' | 'ready' | VideoFailure>('unopened');
  const [progress, setProgress] = useState(AT_START);
  const totalMs = content.duration ?? progress.durationMs;
  const hasPlayer = status === 'loading' || status === 'ready';

  const pause = useCallback(() => setPlaying(false), []);
  useEffect(() => () => unregisterActiveVoicePlayback(pause), [pause]);

  /** Signs the address only now, because it expires after an hour, and a chat may stay open for days. */
  async function load() {
    setStatus('loading');
    setUrl(null);
    const { mediaUrl, mediaPath: storagePath } = content;
    const signed = await resolveDmMediaPlayableUrl(mediaUrl, { storagePath }).catch(() => null);
    setUrl(signed);
    if (!signed) follow('unreadable');
  }

  function play() {
    registerActiveVoicePlayback(pause);
    void closeMicrophone();
    if (!hasPlayer) void load();
    setPlaying(true);
  }

  function rewind() {
    pause();
    setProgress((last) => ({ ...last, positionMs: 0 }));
  }

  function follow(next: 'loading' | 'ready' | VideoFailure) {
    setStatus(next);
    if (next === 'unreadable' || next === 'unsupported') rewind();
  }

  return (
    <View style={[styles.frame, fitMessageMedia(content)]} testID="video-message-bubble">
      {url && hasPlayer && (
        <InlineVideo
          uri={url}
          isPlaying={isPlaying}
          muted={isMuted}
          onProgress={setProgress}
          onEnd={rewind}
          onStatus={follow}
        />
      )}
      {isPlaying && status === 'loading' && <MediaLoading />}
      {!isPlaying && (
        <Touchable
          accessibilityLabel={t('inbox.video.playA11y')}
          accessibilityValue={{ text: writtenBy }}
          onPress={play}
          style={styles.overlay}
        >
          <View style={styles.disc}>
            <Icon name="play" size={26} color="#000000" />
          </View>
          {(status === 'unreadable' || status === 'unsupported') && (
            <LiveText role="alert" variant="supporting" color="v3PhotoText" style={styles.failure}>
              {t(status === 'unsupported' ? 'states.videoUnsupported' : 'messaging.videoUnavailable')}
            </LiveText>
          )}
        </Touchable>
      )}
      <View style={styles.controls}>
        {isPlaying && (
          <IconButton
            icon="pause"
            variant="photo"
            size={32}
            accessibilityLabel={t('inbox.video.pauseA11y')}
            onPress={pause}
          />
        )}
        <PlayTrack progress={totalMs > 0 ? progress.positionMs / totalMs : 0} color="v3PhotoText" />
        {totalMs > 0 && (
          <Text variant="metadata" color="v3PhotoText">
            {formatPlayTime(totalMs - progress.positionMs)}
          </Text>
        )}
        <IconButton
          icon={isMuted ? 'volume-mute' : 'volume-high'}
          variant="photo"
          size={32}
          accessibilityLabel={t(isMuted ? 'inbox.video.soundOnA11y' : 'inbox.video.soundOffA11y')}
          onPress={() => setMuted(!isMuted)}
        />
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
    borderRadius: 18,
    overflow: 'hidden',
    // Dark in both colour schemes, because the controls are white.
    backgroundColor: OravineV3.dark.control,
  },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    backgroundColor: Colors.overlaySoft,
  },
  failure: { paddingHorizontal: 12, textAlign: 'center' },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 56,
    height: 56,
    paddingLeft: 4,
    borderRadius: 28,
    backgroundColor: '#FFFFFF',
  },
  controls: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 10,
    backgroundColor: Colors.overlayMedium,
    pointerEvents: 'box-none',
  },
});
