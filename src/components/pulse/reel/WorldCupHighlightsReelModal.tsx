import { Redirect, router } from 'expo-router';
import { useState } from 'react';

import { AlwaysDark } from '@design/theme/AlwaysDark';

import { readListPosition } from '@/domain/media/viewer/mediaViewerItems';
import { readReelVideos } from '@/domain/pulse/video/reelVideos';
import { isAppStoreReviewSafeContent } from '@/domain/sports/reviewSafe/gates';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { consumeYoutubeReelPayload } from '@/services/pulse/navigation/youtubeReelPayload';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { YouTubeHighlightsReel } from './YouTubeHighlightsReel';

export function WorldCupHighlightsReelModal() {
  const videos = useRouteParam('videos');
  const index = useRouteParam('index');
  const sourceRail = useRouteParam('sourceRail') ?? 'unknown';
  const [reel] = useState(() => {
    const payload = consumeYoutubeReelPayload();
    return {
      initialIndex: readListPosition(index),
      sourceRail,
      ...payload,
      videos: payload?.videos.length ? payload.videos : readReelVideos(videos),
    };
  });

  if (isAppStoreReviewSafeContent()) return <Redirect href="/(tabs)" />;
  return (
    <AlwaysDark>
      <YouTubeHighlightsReel {...reel} onClose={() => goBackOrHome(router)} />
    </AlwaysDark>
  );
}
