import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { SafeSymbolView } from '@design/media/SafeSymbolView';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { hasWebScheme } from '@/core/text/url';
import { buildYouTubeReelHtml, ORAVINE_YOUTUBE_WEBVIEW_BASE_URL } from '@/domain/pulse/video/page/reelPage';
import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';
import { useReelPlayer } from '@/hooks/pulse/videos/useReelPlayer';
import { InlinePage } from '@/platform/media/InlinePage';

import { ReelFallback } from './ReelFallback';

interface ReelVideoProps {
  video: YoutubeVideoSignal;
  isActive: boolean;
  startsPlaying: boolean;
  isMuted: boolean;
  /** False for a video that can play only on YouTube. */
  canPlay: boolean;
  onFailure: (code: number | null) => void;
}

const isPageAddress = (url: string) => hasWebScheme(url) || /^(about|blob|data):/i.test(url);

export function ReelVideo({ video, isActive, startsPlaying, isMuted, canPlay, onFailure }: ReelVideoProps) {
  const { t } = useAppTranslation();
  const isOnShow = useIsFocused() && isActive && canPlay;
  const player = useReelPlayer({ isOnShow, isMuted, onFailure });
  const [html] = useState(() =>
    buildYouTubeReelHtml({ videoId: video.youtubeVideoId, autoplay: startsPlaying }),
  );

  if (!canPlay || player.failure) {
    const onRetry = canPlay && player.failure === 'unreachable' ? player.retry : undefined;
    return <ReelFallback watchUrl={video.watchUrl} onRetry={onRetry} />;
  }

  return (
    <View style={styles.frame}>
      <InlinePage
        ref={player.page}
        html={html}
        baseUrl={ORAVINE_YOUTUBE_WEBVIEW_BASE_URL}
        title={video.title}
        hasPlayer
        isRequestAllowed={isPageAddress}
        onMessage={player.receive}
        onLoadError={player.fail}
        onProcessGone={player.fail}
        testID={`reel-player-${video.id}`}
      />
      <Touchable
        accessibilityLabel={t(player.isPlaying ? 'youtube.pauseA11y' : 'youtube.playA11y')}
        onPress={player.toggle}
        style={styles.touchLayer}
      >
        {player.isReady && !player.isPlaying && (
          <SafeSymbolView name="play.fill" size={64} tintColor="rgba(255, 255, 255, 0.92)" />
        )}
        {!player.isReady && isActive && (
          <Text variant="supporting" color="v3TextSecondary">
            {t('common.loading')}
          </Text>
        )}
      </Touchable>
      <View style={styles.track}>
        <View style={[styles.played, { width: `${player.progress * 100}%` }]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  touchLayer: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  track: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    height: 3,
    backgroundColor: 'rgba(255, 255, 255, 0.24)',
    pointerEvents: 'none',
  },
  played: { height: 3, backgroundColor: Colors.v3PhotoText },
});
