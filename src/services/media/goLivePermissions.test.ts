import type { CapturePermission } from '@/platform/media/camera/cameraTypes';

import { ensureGoLiveMediaPermissions } from './goLivePermissions';

jest.mock('@/platform/media/camera/capturePermissions', () => {
  let answer: CapturePermission = { granted: false, canAskAgain: true };
  const refuse = async () => (answer = { granted: false, canAskAgain: false });
  const allow = async () => ({ granted: true, canAskAgain: true });
  return {
    capturePermissions: {
      camera: { read: allow, request: allow },
      microphone: { read: async () => answer, request: refuse },
    },
  };
});

test('a member who refuses the microphone is sent to the settings only at the next attempt', async () => {
  const refusal = { ok: false, reason: 'microphone_denied' };
  expect(await ensureGoLiveMediaPermissions()).toEqual({ ...refusal, isFinal: false });
  expect(await ensureGoLiveMediaPermissions()).toEqual({ ...refusal, isFinal: true });
});
