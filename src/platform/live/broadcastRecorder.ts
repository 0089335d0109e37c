import type { VideoRecorder } from '../media/camera/cameraTypes';
import type { Room } from './liveKitTypes';

/**
 * Phones can't record a broadcast. Only one part of the app can use the camera at a time, and the video that is sent
 * can't be recorded.
 */
export const canRecordBroadcast = false;

export const createBroadcastRecorder = (_room: Room): VideoRecorder | null => null;
