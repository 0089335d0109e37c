/*
 * Loads the stored preferences and supplies the city edition and the motion setting to everything
 * below it. Appearance and language are loaded once, on mount, while card preferences are loaded
 * again for each new user id. The children are rendered at once, without waiting for any of this.
 */
import { type ReactNode, useEffect } from 'react';

import { MemberReducedMotionContext } from '@design/motion/useReducedMotion';
import { useAppearanceStore } from '@design/theme/appearanceStore';
import { CityEditionProvider } from '@design/theme/CityEditionProvider';
import type { CityEditionKey } from '@design/tokens/palettes';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { useV4SurfacePreferences } from '@/hooks/settings/useV4SurfacePreferences';
import { useLocaleStore } from '@/stores/settings/useLocaleStore';
import { useV4CardPreferencesStore } from '@/stores/settings/useV4CardPreferencesStore';

interface PreferencesProviderProps {
  edition?: CityEditionKey;
  children: ReactNode;
}

export function PreferencesProvider({ edition = 'default', children }: PreferencesProviderProps) {
  const userId = useAuthSessionStore((state) => state.session.userId);
  const { motion } = useV4SurfacePreferences();

  useEffect(() => {
    void useAppearanceStore.getState().hydrate();
    void useLocaleStore.getState().hydrate();
  }, []);

  // Depends on the user id, so a change of member while the app is open loads that member's
  // preferences.
  useEffect(() => {
    void useV4CardPreferencesStore.getState().hydrateForOwner(userId);
  }, [userId]);

  return (
    <CityEditionProvider edition={edition}>
      <MemberReducedMotionContext value={motion === 'reduced'}>{children}</MemberReducedMotionContext>
    </CityEditionProvider>
  );
}
