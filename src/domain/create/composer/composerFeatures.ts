/*
 * Describes the progress of each composer feature and makes two choices for a capture: which mode
 * the camera view runs in, and whether the result goes to scenes or highlights. The progress is a
 * set of flags plus an error text, and a feature is busy while at least one flag is set.
 */
import { SECOND_MS } from '@/core/time/durations';

import {
  type CameraComposerMode,
  type HighlightFormat,
  modeUsesVideoToggle,
  resolveCaptureMode,
} from './composerModes';
import type { CameraComposerSourceSurface } from './composerRoute';

export const CAMERA_COMPOSER_FEATURE_IDS = ['scene', 'highlight', 'video', 'live', 'gallery'] as const;
export type CameraComposerFeatureId = (typeof CAMERA_COMPOSER_FEATURE_IDS)[number];

export const CAMERA_COMPOSER_CAPTURE_TIMEOUT_MS = 60 * SECOND_MS;
export const CAMERA_COMPOSER_PUBLISH_TIMEOUT_MS = 120 * SECOND_MS;
export const CAMERA_COMPOSER_LIVE_START_TIMEOUT_MS = 30 * SECOND_MS;

/**
 * Both the state type and the busy check derive from this list. A flag added here must also be
 * added to the initial state, or the code doesn't compile.
 */
const BUSY_FLAGS = [
  'isPreparingCapture',
  'isFinalizingCapture',
  'isPublishing',
  'isStartingLive',
  'isEndingLive',
  'isUploading',
] as const;

export type CameraComposerFeatureState = Record<(typeof BUSY_FLAGS)[number], boolean> & {
  error: string | null;
};

export function createInitialCameraComposerFeatureState(): CameraComposerFeatureState {
  return {
    error: null,
    isPreparingCapture: false,
    isFinalizingCapture: false,
    isPublishing: false,
    isStartingLive: false,
    isEndingLive: false,
    isUploading: false,
  };
}

export function createInitialCameraComposerFeatureStates(): Record<
  CameraComposerFeatureId,
  CameraComposerFeatureState
> {
  // All the features start with the same object, so an update must replace a feature's entry.
  // Changing the object in place would change every feature at once.
  const idle = createInitialCameraComposerFeatureState();
  return { scene: idle, highlight: idle, video: idle, live: idle, gallery: idle };
}

export function isCameraComposerFeatureBusy(state: CameraComposerFeatureState): boolean {
  // An error alone doesn't make a feature busy, so a failed one can be started again.
  return BUSY_FLAGS.some((flag) => state[flag]);
}

export function resolveCameraViewMode(capture: {
  selectedMode: CameraComposerMode;
  highlightFormat: HighlightFormat;
  isRecording: boolean;
  isPreparingRecording: boolean;
}): 'picture' | 'video' {
  const { selectedMode, highlightFormat, isRecording, isPreparingRecording } = capture;
  // The highlight mode with the video format counts as "video" here, so the camera is in video
  // mode before the tap. A scene stays in picture mode until a recording is being prepared or
  // runs.
  const recordsOnTap = modeUsesVideoToggle(resolveCaptureMode(selectedMode, highlightFormat));
  return recordsOnTap || isRecording || isPreparingRecording ? 'video' : 'picture';
}

export function resolveDefaultPublishDestination(capture: {
  sourceSurface: CameraComposerSourceSurface;
  composerMode: CameraComposerMode;
}): 'scene' | 'highlight' {
  return capture.sourceSurface === 'pulse_highlights' || capture.composerMode === 'highlight'
    ? 'highlight'
    : 'scene';
}
