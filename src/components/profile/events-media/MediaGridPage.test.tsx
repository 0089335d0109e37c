import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { buildFullProfile } from '@dev/testing/fixtures/profiles';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { nowIso } from '@/core/time/instants';
import type { ProfileMediaItem } from '@/domain/profile/profile';
import { mapPulsePostRowToPulsePost } from '@/domain/pulse/pulsePost';
import { useStoryViewerSessionStore } from '@/stores/stories/storyViewerSession';

import { MediaGridPage } from './MediaGridPage';

it.each([
  ['Linked event', '/event/event-1'],
  ['Open post', '/pulse/post/post-1'],
])("“%s” on the member's own post opens %s", (label, path) => {
  setSignedInUser(ANA_ID);
  const post = mapPulsePostRowToPulsePost({ id: 'post-1', body_text: 'Doors at nine.', event_id: 'event-1' });
  const profile = { ...buildFullProfile(ANA_ID, 'ana'), posts: post ? [post] : [] };
  const app = renderRouter({
    index: () => <MediaGridPage profile={profile} limit={9} />,
    'event/[id]': () => null,
    'pulse/post/[id]': () => null,
  });

  fireEvent.press(screen.getByText(label));
  expect(app.getPathname()).toBe(path);
});

it('the full page shows all posts but only 30 clips, and opening a clip plays all 40', () => {
  setSignedInUser(ANA_ID);
  const numbers = Array.from({ length: 40 }, (_, index) => index);
  const posts = numbers.flatMap(
    (number) => mapPulsePostRowToPulsePost({ id: `post-${number}`, content_text: `Post ${number}` }) ?? [],
  );
  const media = numbers.map((number): ProfileMediaItem => {
    const url = `https://media.example/${number}.jpg`;
    const type = number === 0 ? 'video' : 'photo';
    return { id: `clip-${number}`, type, url, thumbnailUrl: url, createdAt: nowIso() };
  });
  const profile = { ...buildFullProfile(ANA_ID, 'ana'), media, posts };
  renderRouter({ index: () => <MediaGridPage profile={profile} />, 'modal/story-viewer': () => null });

  expect(screen.getAllByText(/^Post \d+$/)).toHaveLength(40);
  expect(screen.getAllByLabelText('Open photo')).toHaveLength(29);
  fireEvent.press(screen.getByLabelText('Open video'));
  expect(useStoryViewerSessionStore.getState().stories).toHaveLength(40);
});
