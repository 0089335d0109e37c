import {
  resolveV4CardMediaStyle,
  resolveV4CardPadding,
  resolveV4CardSurfaceStyle,
} from '@design/surfaces/cardPreferenceStyles';
import { useEditionColors } from '@design/theme/theme';

import type { V4CardSurface } from '@/domain/settings/cardPreferences';

import { useV4SurfacePreferences } from './useV4SurfacePreferences';

/**
 * How the member likes the event cards of a surface. Without `picture`, a card shows none. The category is for those
 * who want it in the colour of the frame.
 */
export function useEventCardLook(surface: V4CardSurface, category?: string) {
  const colors = useEditionColors();
  const preferences = useV4SurfacePreferences(surface);
  return {
    layout: preferences.layout,
    frame: resolveV4CardSurfaceStyle(colors, preferences, undefined, category),
    padding: resolveV4CardPadding(preferences),
    picture: resolveV4CardMediaStyle(preferences),
    showCategory: preferences.showCategory,
    showSaveAction: preferences.showSaveAction,
  };
}

export type EventCardLook = ReturnType<typeof useEventCardLook>;
