import { useResponsive } from '@design/layout/useResponsive';
import {
  resolveV4CardMediaStyle,
  resolveV4CardPadding,
  resolveV4CardSurfaceStyle,
} from '@design/surfaces/cardPreferenceStyles';
import { useEditionColors } from '@design/theme/theme';

import { clamp } from '@/core/values/numbers';
import { resolveEventCardCategory } from '@/domain/events/card/cardSigns';
import {
  resolveV4MediaAspectRatio,
  type V4CardPreferences,
  type V4CardSurface,
} from '@/domain/settings/cardPreferences';

import { useV4SurfacePreferences } from './useV4SurfacePreferences';

const PAGE_PADDING = 16;
const ROW_PICTURE = { width: 86, lowest: 64, highest: 120 };
const WIDE_PICTURE = { lowest: 96, highest: 184 };

/** The height is limited, so that a list isn't mostly pictures. */
function resolvePicture(preferences: V4CardPreferences, isRow: boolean, pageWidth: number) {
  if (!resolveV4CardMediaStyle(preferences)) return undefined;
  const ratio = resolveV4MediaAspectRatio(preferences.mediaRatio);
  if (isRow) {
    const { width, lowest, highest } = ROW_PICTURE;
    return { width, height: clamp(width / ratio, lowest, highest) };
  }
  const width = pageWidth - 2 * (PAGE_PADDING + resolveV4CardPadding(preferences));
  return { width: '100%', height: clamp(width / ratio, WIDE_PICTURE.lowest, WIDE_PICTURE.highest) } as const;
}

/** `category` is for members who want the frame in the category's colour. */
export function useEventCardLook(surface: V4CardSurface, category?: string | null) {
  const colors = useEditionColors();
  const { width } = useResponsive();
  const preferences = useV4SurfacePreferences(surface);
  const { layout, mediaRatio, showCategory, showSaveAction } = preferences;
  // Event chats are always shown as rows, whatever size the member chose for event cards.
  const isRow = layout === 'compact' || surface === 'room';
  return {
    isRow,
    frame: resolveV4CardSurfaceStyle(
      colors,
      preferences,
      undefined,
      category && resolveEventCardCategory(category),
    ),
    padding: resolveV4CardPadding(preferences),
    picture: resolvePicture(preferences, isRow, width),
    aspectRatio: resolveV4MediaAspectRatio(mediaRatio),
    title: {
      variant: layout === 'featured' ? 'sectionHeading' : 'cardTitle',
      numberOfLines: layout === 'text' ? undefined : 2,
    },
    showCategory,
    showSaveAction,
  } as const;
}

export type EventCardLook = ReturnType<typeof useEventCardLook>;
