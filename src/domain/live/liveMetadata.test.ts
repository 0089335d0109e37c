/*
 * Checks how the scene category is added to and removed from a session's metadata.
 */
import { buildLiveSessionMetadata } from './liveMetadata';

test('a category joins the metadata, and the general one leaves it, without touching the rest', () => {
  // Frozen, so that a write to the passed metadata would throw instead of going unnoticed.
  const existingMetadata = Object.freeze(
    buildLiveSessionMetadata({ existingMetadata: { camera: 'back' }, sceneCategory: 'world_cup' }),
  );
  expect(existingMetadata).toEqual({ camera: 'back', scene_category: 'world_cup' });
  expect(buildLiveSessionMetadata({ existingMetadata })).toEqual({ camera: 'back' });
  // A list isn't usable metadata, and its content is dropped.
  expect(buildLiveSessionMetadata({ existingMetadata: ['corrupt'] })).toEqual({});
});
