import { useMemo } from 'react';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import {
  DEFAULT_V4_CARD_PREFERENCES,
  resolveV4SurfaceLayout,
  type V4CardPreferences,
  type V4CardSurface,
} from '@/domain/settings/cardPreferences';
import { useV4CardPreferencesStore } from '@/stores/settings/useV4CardPreferencesStore';

export function useV4SurfacePreferences(surface?: V4CardSurface): V4CardPreferences {
  const userId = useAuthSessionStore((state) => state.session.userId ?? null);
  const preferences = useV4CardPreferencesStore((state) =>
    state.hydrated && state.ownerId === userId ? state.preferences : DEFAULT_V4_CARD_PREFERENCES,
  );

  return useMemo(() => {
    const layout = surface ? resolveV4SurfaceLayout(preferences, surface) : preferences.layout;
    return layout === preferences.layout ? preferences : { ...preferences, layout };
  }, [preferences, surface]);
}
