/*
 * Follows a capture from the camera's route to the success screen. The first test builds a draft
 * and maps it to the publish input, checking that the links survive both steps. The second starts
 * from a finished scene and checks the texts, the destination and whether the screen opens at all.
 */
import { buildDraftForPublish } from '@/domain/create/composer/captureDraft';

import { mapDraftToPublishCapturedMediaInput } from './capturedMediaInput';
import { resolveCapturedMediaSurfaces } from './capturedMediaSurfaces';
import { buildCapturedMediaSuccessOutcome, resolveCreateSuccessVariant } from './publishOutcome';
import { resolveCreateSuccessPrimaryDestination, shouldOpenCreateSuccessScreen } from './successDestination';
import { resolveCreateSuccessPresentation } from './successPresentation';

/**
 * Has to be a UUID, because the mapping drops an event id that isn't one.
 */
const ID = '6f2d7c1e-8a4b-4c3d-9e5f-0a1b2c3d4e5f';

/**
 * Just the route varies between captures. The composer is in highlight mode with a photo, so a
 * different mode in the result comes from the route.
 */
const capture = (route: Partial<Parameters<typeof buildDraftForPublish>[0]['route']>) =>
  mapDraftToPublishCapturedMediaInput(
    buildDraftForPublish({
      route,
      city: { cityKey: 'miami', cityName: 'Miami' },
      media: { uri: 'file://a.jpg', mediaType: 'image' },
      overlayText: ' Tonight ',
      caption: 'On the corner',
      visibility: 'public',
    }),
    { composerMode: 'highlight', highlightFormat: 'photo' },
  );

test('a capture keeps the links that the camera was opened with', () => {
  // The overlay text is trimmed and placed on its own line before the caption.
  expect(capture({ placeId: ID, eventId: ID })).toMatchObject({
    placeId: ID,
    eventId: ID,
    cityKey: 'miami',
    caption: 'Tonight\nOn the corner',
    mode: 'photo_highlight',
  });
  // The camera gets a national team's code as the team id. The capture stores it as the country code.
  expect(capture({ teamId: 'MX' })).toMatchObject({ countryCode: 'MX', teamId: undefined });
  // A live session outweighs the highlight composer, so the mode is "live_clip" and not
  // "photo_highlight".
  expect(capture({ liveSessionId: ID })).toMatchObject({ mode: 'live_clip', liveSessionId: ID });
});

test('the success screen tells the state of a capture and leads to it, but is skipped if the member returns to an event’s comments', () => {
  const surfaces = resolveCapturedMediaSurfaces({ mode: 'scene', cityName: 'Miami' });
  const outcome = buildCapturedMediaSuccessOutcome({
    mode: 'scene',
    mediaType: 'photo',
    clipId: ID,
    surfaces,
  });
  // Replaces just the asset status, so differences in the texts come from the status alone.
  const describe = (creatorMediaAssetStatus: 'queued' | 'human_review' | 'published' | 'rejected') =>
    resolveCreateSuccessPresentation({ ...outcome, creatorMediaAssetStatus });

  // The subtitle names the places where the scene appears, including the city name that was passed
  // to the surfaces.
  expect(describe('published')).toMatchObject({
    variant: 'photo_scene',
    title: 'Scene posted',
    subtitle: 'Your Scene is now visible in Scenes, Miami, and your profile.',
  });
  expect(describe('human_review').title).toBe('Scene submitted');
  expect(describe('rejected').title).toBe('Not approved');

  const variant = resolveCreateSuccessVariant(outcome);
  expect(resolveCreateSuccessPrimaryDestination(outcome, variant)).toMatchObject({ type: 'scene_viewer' });
  // A blank clip id counts as missing. There is no scene to open then, so the member is led to the
  // pulse instead.
  expect(resolveCreateSuccessPrimaryDestination({ ...outcome, serverClipId: ' ' }, variant)).toEqual({
    type: 'pulse',
  });
  // Without a return path the success screen opens, just as it does for the pulse tab.
  expect(['/(tabs)/pulse', undefined, '/event/1/comments'].map(shouldOpenCreateSuccessScreen)).toEqual([
    true,
    true,
    false,
  ]);
});
