/*
 * Maps each creation step to the path of its screen, with one table for general creation and one
 * for the World Cup. `getCreateRoute` picks the table by mode and looks the step up in it.
 */
import type { PlainHref } from '@/domain/shell/routeHref';

export const EVENT_EDITOR_ROUTE = '/create/event-canvas';
/** The steps of the wizard: category, details and preview. */
export const GENERAL_CREATE_FLOW_TOTAL_STEPS = 3;
/** After a tap has opened the studio, further taps are ignored for this long. */
export const STUDIO_NAVIGATION_LOCK_MS = 800;

export type CreateMode = 'general' | 'world_cup';

/**
 * `vibes` and `media` share the path of `details`, so three step names lead to one screen.
 */
export const GENERAL_CREATE_ROUTES = {
  eventCanvas: EVENT_EDITOR_ROUTE,
  category: '/create/category',
  details: '/create/details',
  vibes: '/create/details',
  media: '/create/details',
  preview: '/create/preview',
  postUpdate: '/create/post-update',
  sceneClip: '/create/scene-clip',
  sceneClipCamera: '/create/scene-clip/camera',
  cameraComposer: '/create/camera-composer',
  goLive: '/create/go-live',
  goLiveCamera: '/create/go-live/camera',
  goLiveControl: '/create/go-live/control',
  goLiveDetails: '/create/go-live/details',
  goLiveEnded: '/create/go-live/ended',
  promote: '/create/promote',
  venuePromoAccess: '/create/venue-promo-access',
} as const satisfies Record<string, PlainHref>;

/**
 * The spread has to come first, because later keys replace earlier ones. So `postUpdate` becomes
 * '/create/world-cup/post-update', while `category`, which isn't repeated here, stays
 * '/create/category'.
 */
export const WORLD_CUP_CREATE_ROUTES = {
  ...GENERAL_CREATE_ROUTES,
  watchParty: '/create/world-cup/watch-party',
  fanMeetup: '/create/world-cup/fan-meetup',
  postUpdate: '/create/world-cup/post-update',
  sceneClip: '/create/world-cup/scene-clip',
  sceneClipCamera: '/create/world-cup/scene-clip/camera',
  goLive: '/create/world-cup/go-live',
  goLiveCamera: '/create/world-cup/go-live/camera',
  goLiveControl: '/create/world-cup/go-live/control',
  goLiveDetails: '/create/world-cup/go-live/details',
  goLiveEnded: '/create/world-cup/go-live/ended',
  venuePromo: '/create/world-cup/venue-promo',
} as const satisfies Record<string, PlainHref>;

/**
 * Accepts only steps of the general table, because those exist in both modes. `watchParty`,
 * `fanMeetup` and `venuePromo` have to be read from `WORLD_CUP_CREATE_ROUTES` directly.
 */
export function getCreateRoute<Step extends keyof typeof GENERAL_CREATE_ROUTES>(
  step: Step,
  mode: CreateMode,
) {
  return (mode === 'world_cup' ? WORLD_CUP_CREATE_ROUTES : GENERAL_CREATE_ROUTES)[step];
}
