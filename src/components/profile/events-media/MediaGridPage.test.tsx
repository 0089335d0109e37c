import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { buildFullProfile } from '@dev/testing/fixtures/profiles';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { mapPulsePostRowToPulsePost } from '@/domain/pulse/pulsePost';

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
