import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { EmptyState } from '@design/states/EmptyState';
import { Text } from '@design/text/Text';
import { YOUTUBE_VIDEO_SIGNAL_COPY } from '@i18n/copy/video';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FullScreenPager, type FullScreenPagerHandle } from '@/components/media/viewer/FullScreenPager';
import {
  isYoutubeEmbedBlockedByOwner,
  isYoutubeEmbedConfigError,
  isYoutubePlaybackSkipError,
} from '@/domain/pulse/video/page/reelPageProtocol';
import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';
import { isValidYoutubeVideoId } from '@/domain/pulse/video/youtube';
import { useEscape } from '@/hooks/shell/useEscape';
import { logYoutubePlaybackFailure, runDeferredReelSideEffect } from '@/services/pulse/youtubePlaybackLog';

import { ReelCaption } from './ReelCaption';
import { ReelVideo } from './ReelVideo';

interface YouTubeHighlightsReelProps {
  videos: readonly YoutubeVideoSignal[];
  initialIndex: number;
  sourceRail: string;
  onClose: () => void;
}

export function YouTubeHighlightsReel({ videos, sourceRail, onClose, ...start }: YouTubeHighlightsReelProps) {
  const { t } = useAppTranslation();
  const insets = useSafeAreaInsets();
  useEscape(onClose);
  const pager = useRef<FullScreenPagerHandle>(null);
  const initialIndex = Math.min(start.initialIndex, Math.max(0, videos.length - 1));
  const [activeIndex, setActiveIndex] = useState(initialIndex);
  const [isMuted, setMuted] = useState(true);
  const [refusedIds, setRefusedIds] = useState<readonly string[]>([]);

  function handleFailure(index: number, videoId: string, code: number | null) {
    if (isYoutubeEmbedBlockedByOwner(code) || isYoutubeEmbedConfigError(code))
      setRefusedIds((ids) => [...ids, videoId]);

    const autoSkipped =
      isYoutubePlaybackSkipError(code) && index === activeIndex && index + 1 < videos.length;
    if (autoSkipped) pager.current?.show(index + 1);
    runDeferredReelSideEffect(() =>
      logYoutubePlaybackFailure({ videoId, youtubeErrorCode: code, sourceRail, autoSkipped }),
    );
  }

  function renderPage(index: number) {
    const video = videos[index];
    if (!video || Math.abs(index - activeIndex) > 1) return null;

    const { youtubeVideoId, embedUrl } = video;
    const isPlayable = embedUrl !== '' && isValidYoutubeVideoId(youtubeVideoId);
    return (
      <View style={styles.page} testID={`reel-page-${index}`}>
        <ReelVideo
          video={video}
          isActive={index === activeIndex}
          startsPlaying={index === initialIndex}
          isMuted={isMuted}
          canPlay={isPlayable && !refusedIds.includes(youtubeVideoId)}
          onFailure={(code) => handleFailure(index, youtubeVideoId, code)}
        />
        <ReelCaption video={video} />
      </View>
    );
  }

  return (
    <View style={[styles.reel, { paddingTop: Math.max(16, insets.top + 8) }]}>
      <View style={styles.bar}>
        <IconButton
          icon="close"
          variant="plain"
          accessibilityLabel={t('youtube.closeA11y')}
          onPress={onClose}
        />
        <Text role="heading" variant="cardTitle" color="v3PhotoText">
          {YOUTUBE_VIDEO_SIGNAL_COPY.reelTitle}
        </Text>
        <IconButton
          icon={isMuted ? 'volume-mute' : 'volume-high'}
          variant="plain"
          disabled={videos.length === 0}
          accessibilityLabel={t(isMuted ? 'youtube.unmuteA11y' : 'youtube.muteA11y')}
          onPress={() => setMuted(!isMuted)}
        />
      </View>
      {videos.length > 0 ? (
        <FullScreenPager
          ref={pager}
          count={videos.length}
          initialIndex={initialIndex}
          onIndexChange={setActiveIndex}
          renderPage={renderPage}
        />
      ) : (
        <EmptyState title={t('youtube.emptyTitle')} body={t('youtube.emptyBody')} style={styles.empty} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  reel: { flex: 1, backgroundColor: 'black' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    paddingBottom: 8,
  },
  page: { flex: 1 },
  empty: { flex: 1, justifyContent: 'center', paddingHorizontal: 24 },
});
