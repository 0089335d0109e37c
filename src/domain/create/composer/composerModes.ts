/*
 * Defines how each composer mode captures: what a tap and a long press do, whether the microphone
 * is needed, and which texts explain it. Members can't choose "video" as a mode, but a highlight
 * in the video format resolves to it, so it needs rules and texts like the others. Callers resolve
 * the mode and format first and then look up the rules of the result.
 */
import { CAMERA_COMPOSER_COPY } from '@i18n/copy/create';

import { readOneOf } from '@/core/values/read';

export type CameraComposerMode = 'scene' | 'highlight' | 'video' | 'live';
/** The modes that members can choose, in the order of the rail and of swipes. */
export const CAMERA_COMPOSER_MODES = ['scene', 'highlight', 'live'] as const satisfies CameraComposerMode[];
export type OfferedComposerMode = (typeof CAMERA_COMPOSER_MODES)[number];

export const HIGHLIGHT_FORMATS = ['photo', 'video'] as const;
export type HighlightFormat = (typeof HIGHLIGHT_FORMATS)[number];

type ModeRules = {
  captureKind: 'photo' | 'video' | 'live_session';
  singleTapBehavior: 'photo' | 'videoToggle' | 'startLive';
  longPressBehavior: 'recordWhileHeld' | 'optionalRecordWhileHeld' | 'none';
  requiresMicForCapture: boolean;
  startsLiveSession: boolean;
};
export type CameraComposerModeConfig = ModeRules & { label: string; hint: string; captureHelp: string };

/**
 * Scenes and highlights share this one object, so a change here affects both modes.
 */
const TAP_OR_HOLD: ModeRules = {
  captureKind: 'photo',
  singleTapBehavior: 'photo',
  longPressBehavior: 'recordWhileHeld',
  requiresMicForCapture: false,
  startsLiveSession: false,
};

export const CAMERA_COMPOSER_MODE_CONFIG: Record<CameraComposerMode, ModeRules> = {
  scene: TAP_OR_HOLD,
  highlight: TAP_OR_HOLD,
  video: {
    captureKind: 'video',
    singleTapBehavior: 'videoToggle',
    longPressBehavior: 'optionalRecordWhileHeld',
    requiresMicForCapture: true,
    startsLiveSession: false,
  },
  live: {
    captureKind: 'live_session',
    singleTapBehavior: 'startLive',
    longPressBehavior: 'none',
    requiresMicForCapture: true,
    startsLiveSession: true,
  },
};

type CopyKey = keyof typeof CAMERA_COMPOSER_COPY;
/**
 * The order is label, hint, capture help, and the texts are read by position. The type checks that
 * each key exists, but not that the order is right.
 */
const TEXTS = {
  scene: ['modeScene', 'sceneHint', 'tapPhotoHoldVideoHint'],
  highlight: ['modeHighlight', 'highlightHint', 'tapPhotoHoldHighlightHint'],
  video: ['modeVideo', 'videoHint', 'tapVideoToggleHint'],
  live: ['modeLive', 'liveHint', 'liveCaptureHelp'],
} as const satisfies Record<CameraComposerMode, readonly CopyKey[]>;

export function getCameraComposerModeConfig(mode: CameraComposerMode): CameraComposerModeConfig {
  const [label, hint, captureHelp] = TEXTS[mode];
  return {
    ...CAMERA_COMPOSER_MODE_CONFIG[mode],
    label: CAMERA_COMPOSER_COPY[label],
    hint: CAMERA_COMPOSER_COPY[hint],
    captureHelp: CAMERA_COMPOSER_COPY[captureHelp],
  };
}

/**
 * For a highlight, pass the result of `resolveCaptureMode`. The plain "highlight" mode gives false
 * even if the chosen format is video.
 */
export function modeUsesVideoToggle(mode: CameraComposerMode): boolean {
  return CAMERA_COMPOSER_MODE_CONFIG[mode].singleTapBehavior === 'videoToggle';
}

/**
 * The format matters only for highlights: "scene" with the format "video" stays "scene".
 */
export function resolveCaptureMode(mode: CameraComposerMode, format: HighlightFormat): CameraComposerMode {
  return mode === 'highlight' && format === 'video' ? 'video' : mode;
}

/**
 * Accepts only the modes on offer, so "video" becomes "scene", just like an unknown value.
 */
export function parseCameraComposerMode(value: unknown): OfferedComposerMode {
  return readOneOf(value, CAMERA_COMPOSER_MODES) ?? 'scene';
}
