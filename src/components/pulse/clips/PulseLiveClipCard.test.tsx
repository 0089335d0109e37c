import { act, render, screen } from '@testing-library/react-native';

import { buildPulseClip } from '@dev/testing/fixtures/pulse';
import { buildVideoMoment } from '@dev/testing/fixtures/videoMoments';

import { mapVideoMomentToPulseLiveClip } from '@/domain/pulse/video/videoTiles';

import { PulseLiveClipCard } from './PulseLiveClipCard';

test('a clip shows its views, and a video whose views are unknown shows no number', async () => {
  const videos = ['oravine', 'youtube'].map((provider) =>
    mapVideoMomentToPulseLiveClip(buildVideoMoment({ id: provider, provider, score: 59 })),
  );
  const clips = [buildPulseClip('clip', { viewCount: 1200 }), ...videos];
  render(
    <>
      {clips.map((clip) => (
        <PulseLiveClipCard key={clip.id} clip={clip} onPress={jest.fn()} />
      ))}
    </>,
  );
  await act(async () => {});

  expect(screen.getAllByText(/^[\d.]+K?$/).map(({ props }) => props.children)).toEqual(['1.2K']);
});

test('a broadcast without a title is named after its host', () => {
  const clip = buildPulseClip('live', { title: '', creatorName: 'Ana', isLive: true });
  render(<PulseLiveClipCard clip={clip} onPress={jest.fn()} />);

  expect(screen.getByRole('button', { name: /^Ana, / })).toHaveTextContent(/Ana/);
});
