/*
 * Builds the route parameters that open the camera composer and reads single parameters back.
 * Values from a route are typed as unknown, so each is compared with the known ones before use.
 * The surface that opened the composer also determines its default mode.
 */
import { readOneOf } from '@/core/values/read';
import { compactRouteParams } from '@/domain/shell/routeParams';

import type { CameraComposerMode } from './composerModes';

export const CAMERA_COMPOSER_ROUTE = '/create/camera-composer';

const CAMERA_COMPOSER_SOURCE_SURFACES = [
  'following_scenes',
  'pulse_highlights',
  'pulse',
  'create_tab',
  'live_session',
  'map_place',
  'event_room',
] as const;
export type CameraComposerSourceSurface = (typeof CAMERA_COMPOSER_SOURCE_SURFACES)[number];
export type CameraComposerContext = 'normal' | 'world_cup';

type CaptureLinks = {
  liveSessionId?: string;
  cityKey?: string;
  placeId?: string;
  eventId?: string;
  teamId?: string;
  matchId?: string;
  returnTo?: string;
};

export type CameraComposerRouteParams = CaptureLinks & {
  initialMode: CameraComposerMode;
  sourceSurface: CameraComposerSourceSurface;
  context?: 'world_cup';
};

export function buildCameraComposerRouteParams({
  initialMode,
  sourceSurface,
  context,
  liveSessionId,
  cityKey,
  placeId,
  eventId,
  teamId,
  matchId,
  returnTo,
}: Omit<CameraComposerRouteParams, 'context'> & {
  context?: CameraComposerContext;
}): CameraComposerRouteParams {
  // The context "normal" is left out, so a missing context means an ordinary capture. This is why
  // the built parameters allow only "world_cup".
  return {
    initialMode,
    sourceSurface,
    ...(context === 'world_cup' && { context }),
    ...compactRouteParams({ liveSessionId, cityKey, placeId, eventId, teamId, matchId, returnTo }),
  };
}

/**
 * A missing or unknown surface counts as "following_scenes", for which the default mode is
 * "scene".
 */
export function parseCameraComposerSourceSurface(value: unknown): CameraComposerSourceSurface {
  return readOneOf(value, CAMERA_COMPOSER_SOURCE_SURFACES) ?? 'following_scenes';
}

export function isWorldCupCameraComposerContext(value: unknown): boolean {
  return value === 'world_cup';
}

/**
 * Only two surfaces have a mode of their own. Opening the composer from "map_place", for example,
 * starts with a scene.
 */
export function resolveCameraComposerDefaultMode(surface: CameraComposerSourceSurface): CameraComposerMode {
  if (surface === 'pulse_highlights') return 'highlight';
  return surface === 'live_session' ? 'live' : 'scene';
}
