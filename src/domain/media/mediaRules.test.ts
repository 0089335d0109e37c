import { resolveVideoScanTimesSeconds } from './creatorMedia';
import {
  type CapturedMediaPublishMode,
  parseSupabaseStorageRef,
  resolveCapturedMediaUploadBucket,
} from './mediaBuckets';
import { resolveScopedMediaObjectPath } from './mediaPaths';
import { type PendingSceneMediaSurface, visiblePendingSceneMedia } from './pendingSceneMedia';
import { resolveCreatorMediaClipRepresentations } from './publishModes';
import { evaluateMediaUploadPolicy, resolveModerationSurfaceForPublishMode } from './uploadPolicy';

test.each([
  ['/cache/pic.JPG', undefined, 'jpg', 'image/jpeg'],
  ['file://IMG_1.HEIF', undefined, 'heic', 'image/heic'],
  ['file://clip.MOV', undefined, 'mov', 'video/quicktime'],
  ['blob:abc', 'video/webm', 'mp4', 'video/webm'],
  ['blob:abc', 'image/webp', 'webp', 'image/webp'],
])('the file %s of type %s is stored as .%s, %s', (reference, mimeType, extension, contentType) => {
  expect(resolveScopedMediaObjectPath('ana', 'clips', reference, mimeType)).toEqual({
    objectPath: expect.stringMatching(new RegExp(`^ana/clips/\\d+-[0-9a-z]{8}\\.${extension}$`)),
    contentType,
  });
});

test.each([
  ['avatar', 'Image/JPEG; charset=x', 10, 'allow_pending_review'],
  ['avatar', 'image/jpeg', 11, 'reject_size'],
  ['avatar', 'image/gif', 1, 'reject_mime'],
  ['comment', 'image/gif', 1, 'allow_pending_review'],
] as const)('as %s, a file of type %s and %d bytes gets %s', (surface, contentType, byteLength, decision) => {
  expect(evaluateMediaUploadPolicy({ surface, contentType, byteLength, maxBytes: 10 }).decision).toBe(
    decision,
  );
});

test('the bucket and path of a file are read from its storage address', () => {
  expect(
    parseSupabaseStorageRef('https://x/storage/v1/object/sign/message-media/u/a%20b.jpg?token=t'),
  ).toEqual({
    bucket: 'message-media',
    objectPath: 'u/a b.jpg',
  });
  expect(
    ['https://x/a.jpg', 'https://x/storage/v1/object/public/b/%E0'].map(parseSupabaseStorageRef),
  ).toEqual([null, null]);
});

test.each([
  ['scene', 'scene-media', 'scene'],
  ['photo_highlight', 'highlight-media', 'highlight'],
  ['video', 'pulse-clips', 'pulse_clip'],
] as const)('a %s is stored in the bucket %s, and reviewed as a %s', (mode, bucket, surface) => {
  expect(resolveCapturedMediaUploadBucket(mode)).toBe(bucket);
  expect(resolveModerationSurfaceForPublishMode(mode)).toBe(surface);
});

test.each([
  [10, [0.25, 5, 9.65]],
  [0.4, [0.032, 0.2]],
  [0.1, [0.008]],
  [Infinity, [0.25, 1.5, 3]],
])('a video of %d s is checked at %j', (seconds, times) => {
  expect(resolveVideoScanTimesSeconds(seconds).map((time) => Number(time.toFixed(3)))).toEqual(times);
});

test('a room shows only the uploads that the member started there', () => {
  const upload = {
    assetId: 'a',
    clipId: 'clip',
    ownerId: 'ana',
    source: 'event_room',
    eventId: 'salsa',
    mediaType: 'image',
  } as const;
  const count = (ownerId: string, surface: PendingSceneMediaSurface, eventId?: string) =>
    visiblePendingSceneMedia([upload], ownerId, surface, eventId).length;
  expect([
    count('ana', 'event_room', 'salsa'),
    count('ana', 'event_room', 'rock'),
    count('ana', 'pulse'),
    count('ben', 'event_room', 'salsa'),
  ]).toEqual([1, 0, 0, 0]);
});

test('only a scene that is marked as a highlight becomes both a story and a clip', () => {
  const kindsOf = (mode: CapturedMediaPublishMode, markAsHighlight: boolean) =>
    resolveCreatorMediaClipRepresentations({ mode, markAsHighlight }).map(({ contentKind }) => contentKind);
  expect([kindsOf('scene', true), kindsOf('photo_highlight', true), kindsOf('video', false)]).toEqual([
    ['story', 'clip'],
    ['clip'],
    ['clip'],
  ]);
});
