import { trackTap } from '@/core/analytics/events';
import type { CameraComposerRouteParams } from '@/domain/create/composer/composerRoute';

import { useLaunchGeneralCreateAction } from './useLaunchGeneralCreateAction';

type Shortcut = { control: string; surface: string; request: CameraComposerRouteParams };

const SHORTCUTS = {
  pulse: {
    control: 'pulse_live_highlight_create',
    surface: 'pulse',
    request: { initialMode: 'scene', sourceSurface: 'pulse_highlights', returnTo: '/(tabs)/pulse' },
  },
  following: {
    control: 'following_scenes_create',
    surface: 'home',
    request: { initialMode: 'scene', sourceSurface: 'following_scenes', returnTo: '/(tabs)' },
  },
} satisfies Record<string, Shortcut>;

export function useSceneCreateShortcut(feed: keyof typeof SHORTCUTS) {
  const { launchCameraComposer } = useLaunchGeneralCreateAction();
  const { control, surface, request } = SHORTCUTS[feed];

  return {
    onCreateScenePress() {
      trackTap(control, surface);
      launchCameraComposer(request);
    },
    onGoLivePress() {
      trackTap(`${control}_go_live`, surface);
      launchCameraComposer({ ...request, initialMode: 'live' });
    },
  };
}
