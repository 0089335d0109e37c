/*
 * Checks which alert and result a clip gives when it can't play, and which stories reach the
 * viewer when it can. The story viewer session is the real one, and only the alert and the router
 * are replaced.
 */
import { DAY_MS } from '@/core/time/durations';
import { nowIso, toIso } from '@/core/time/instants';
import type { PublicProfileClip } from '@/domain/profile/content/publicProfileClips';
import { showAppAlert } from '@/platform/feedback/alerts';

import { openProfilePulseClip } from './openProfileClip';
import { useStoryViewerSessionStore } from './storyViewerSession';

jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));

const PHOTO = 'https://media.example/photo.jpg';
const router = { push: jest.fn() };

function buildClip(overrides: Partial<PublicProfileClip> = {}): PublicProfileClip {
  return {
    clipId: 'one',
    title: 'Encore',
    imageUrl: PHOTO,
    mediaUrl: PHOTO,
    contentKind: 'story',
    mediaType: 'image',
    createdAt: nowIso(),
    expiresAt: null,
    eventId: null,
    ...overrides,
  };
}

// The blank image address counts as missing. The video still has its photo as an address, so it
// gets past that check and fails only as not playable.
test.each<[Partial<PublicProfileClip>, string, string]>([
  [{ mediaUrl: 'asset:pending' }, 'unavailable', 'Scene processing'],
  [{ mediaUrl: null, imageUrl: ' ' }, 'unavailable', 'This scene is unavailable'],
  [{ mediaUrl: null, mediaType: 'video' }, 'expired', 'This scene is no longer available'],
])('opening a clip with %j shows why it does not play', (overrides, result, title) => {
  expect(openProfilePulseClip(router, buildClip(overrides))).toBe(result);
  expect(showAppAlert).toHaveBeenLastCalledWith(title, expect.any(String));
});

test('the viewer opens without the clips that have expired', () => {
  const clip = buildClip();
  // The old clip has no expiry date, so its age of two days alone must rule it out. The tapped
  // clip then moves from index 1 to index 0.
  const playlist = [buildClip({ clipId: 'old', createdAt: toIso(Date.now() - 2 * DAY_MS) }), clip];

  expect(openProfilePulseClip(router, clip, { playlist })).toBe('opened');
  expect(useStoryViewerSessionStore.getState()).toMatchObject({
    stories: [{ clipId: 'one' }],
    startIndex: 0,
  });
});
