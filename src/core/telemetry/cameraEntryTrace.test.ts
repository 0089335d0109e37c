/*
 * Plays two openings of the camera through the trace and checks which metrics were recorded.
 */
import {
  markCreateCameraEntryAborted,
  markCreateCameraMounted,
  markCreateCameraPreviewReady,
  startCreateCameraEntryTrace,
} from './cameraEntryTrace';
import { clearRecentPerfMetrics, getRecentPerfMetrics } from './perfMarks';

test('measures each opening of the camera once, and ignores another mode and a cancelled opening', () => {
  clearRecentPerfMetrics();
  startCreateCameraEntryTrace('scene');
  // No metric, because the running trace is for scene.
  markCreateCameraMounted('live');
  markCreateCameraMounted('scene');
  markCreateCameraPreviewReady('scene');
  markCreateCameraPreviewReady('scene');
  startCreateCameraEntryTrace('scene');
  markCreateCameraEntryAborted();
  // The abort removed the second trace, so this preview isn't measured.
  markCreateCameraPreviewReady('scene');

  expect(getRecentPerfMetrics()).toMatchObject([
    { name: 'create_camera_route_mounted', source: 'scene' },
    { name: 'create_camera_preview_ready' },
  ]);
});
