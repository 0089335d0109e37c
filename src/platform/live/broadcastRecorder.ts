import type { VideoRecorder } from '../media/camera/cameraTypes';
import type { Room } from './liveKitTypes';

/** A phone gives its camera to one user at a time, and its broadcasts cannot be recorded from what they send. */
export const canRecordBroadcast = false;

export const createBroadcastRecorder = (_room: Room): VideoRecorder | null => null;
