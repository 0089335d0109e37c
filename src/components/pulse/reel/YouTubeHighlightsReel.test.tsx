import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';

import { buildVideoMoment } from '@dev/testing/fixtures/videoMoments';

import { mapVideoMomentsToReelVideos } from '@/domain/pulse/video/reelVideos';
import type { InlinePageProps } from '@/platform/media/inlinePageTypes';

import { YouTubeHighlightsReel } from './YouTubeHighlightsReel';

const mockPages = new Map<string, (text: string) => void>();

jest.mock('expo-router', () => ({ useIsFocused: () => true }));
jest.mock('@/platform/media/InlinePage', () => ({
  InlinePage({ title, onMessage }: InlinePageProps) {
    jest.requireActual<typeof import('react')>('react').useEffect(() => {
      mockPages.set(title, onMessage);
      return () => void mockPages.delete(title);
    });
    return null;
  },
}));

const videos = mapVideoMomentsToReelVideos(
  ['0', '1', '2', '3', '4'].map((title) =>
    buildVideoMoment({
      id: title,
      title,
      youtubeVideoId: `reel-video${title}`,
      canEmbed: true,
      embedUrl: 'https://video.example/embed',
      sourceUrl: 'https://video.example/watch',
    }),
  ),
);

test('loads only the visible video and its neighbours, and skips the visible video if YouTube refuses to play it', async () => {
  jest.useFakeTimers();
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation();
  render(
    <YouTubeHighlightsReel videos={videos} initialIndex={2} sourceRail="match_clips" onClose={jest.fn()} />,
  );
  fireEvent(screen.getByTestId('full-screen-pager'), 'layout', {
    nativeEvent: { layout: { width: 390, height: 800 } },
  });
  await act(async () => {});
  expect([...mockPages.keys()]).toEqual(['1', '2', '3']);

  const refuse = (title: string, code: number) =>
    act(() => mockPages.get(title)?.(JSON.stringify({ type: 'ERROR', payload: { code } })));
  refuse('1', 150);
  expect(scrollTo).not.toHaveBeenCalled();
  refuse('2', 153);
  expect(scrollTo).toHaveBeenCalledWith({ x: 0, y: 2400, animated: true });
  expect([...mockPages.keys()]).toEqual(['3']);

  act(() => jest.runOnlyPendingTimers());
  act(() => jest.runOnlyPendingTimers());
  expect(warn.mock.calls.map(([, data]) => data)).toMatchObject([
    { videoId: 'reel-video1', youtubeErrorCode: 150, autoSkipped: false },
    { videoId: 'reel-video2', youtubeErrorCode: 153, sourceRail: 'match_clips', autoSkipped: true },
  ]);
});
