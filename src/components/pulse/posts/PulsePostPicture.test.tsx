import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { View } from 'react-native';

import type { PulsePost } from '@/domain/pulse/pulsePost';

import { PulsePostPicture } from './PulsePostPicture';

const post = (id: string) => ({ id, title: id, mediaUrl: `https://media.example/${id}.mp4` }) as PulsePost;
const play = async (id: string) => {
  fireEvent.press(within(screen.getByTestId(id)).getByRole('button', { name: 'Play video' }));
  return screen.findByTestId(`video:https://media.example/${id}.mp4`);
};

it('plays one video at a time, with sound, and only while it is in view', async () => {
  renderRouter({
    _layout: () => <Stack />,
    index: () => (
      <>
        {['first', 'second'].map((id) => (
          <View key={id} testID={id}>
            <PulsePostPicture post={post(id)} />
          </View>
        ))}
      </>
    ),
    'event/[id]': () => null,
  });
  await play('first');
  const video = await play('second');
  expect(screen.getAllByTestId(/^video:/)).toEqual([video]);
  expect(video.props).toMatchObject({ hasSound: true, isPlaying: true });

  act(() => router.push({ pathname: '/event/[id]', params: { id: '1' } }));
  expect(video.props.isPlaying).toBe(false);
  act(() => router.back());
  expect(video.props.isPlaying).toBe(true);

  const measure = jest.spyOn(View.prototype, 'measureInWindow');
  measure.mockImplementation((report) => report(0, -300, 390, 292));
  await waitFor(() => expect(video.props.isPlaying).toBe(false));
});
