/*
 * Connects each create action with its analytics name and with the screen or camera mode that it
 * opens, and finds the action that belongs to a camera mode. The record's type requires an entry
 * for every action id.
 */
import type { PlainHref } from '@/domain/shell/routeHref';

import type { CameraComposerMode } from './composer/composerModes';
import { CAMERA_COMPOSER_ROUTE } from './composer/composerRoute';
import { GENERAL_CREATE_ROUTES } from './createRoutes';

type GeneralCreateAction = {
  analyticsEntry: string;
  /** Actions with a `cameraMode` open the camera instead. */
  route: PlainHref;
  cameraMode?: CameraComposerMode;
};

export type GeneralCreateActionId =
  | 'create_event'
  | 'story_clip'
  | 'add_highlight'
  | 'go_live'
  | 'post_update'
  | 'curated_list';

export const generalCreateActions: Record<GeneralCreateActionId, GeneralCreateAction> = {
  create_event: { analyticsEntry: 'manual', route: GENERAL_CREATE_ROUTES.eventCanvas },
  story_clip: { analyticsEntry: 'scene_clip', route: CAMERA_COMPOSER_ROUTE, cameraMode: 'scene' },
  add_highlight: { analyticsEntry: 'highlight', route: CAMERA_COMPOSER_ROUTE, cameraMode: 'highlight' },
  go_live: { analyticsEntry: 'go_live', route: GENERAL_CREATE_ROUTES.goLive, cameraMode: 'live' },
  post_update: { analyticsEntry: 'post_update', route: GENERAL_CREATE_ROUTES.postUpdate },
  curated_list: { analyticsEntry: 'curated_list', route: '/curator/create' },
};

/**
 * Expects the mode that the member selected. A highlight in the video format resolves to the
 * capture mode "video", and passing that would give "story_clip" instead of "add_highlight". Both
 * "scene" and "video" count as a story clip.
 */
export function resolveCaptureAction(mode: CameraComposerMode): GeneralCreateActionId {
  if (mode === 'live') return 'go_live';
  return mode === 'highlight' ? 'add_highlight' : 'story_clip';
}
