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

/** The chosen shape, cropped where it would leave a list of cards with little but pictures. */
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

/**
 * How the member likes the event cards of a surface. Without `picture`, a card shows none. The category, as the event
 * records it, is for those who want it in the colour of the frame.
 */
export function useEventCardLook(surface: V4CardSurface, category?: string | null) {
  const colors = useEditionColors();
  const { width } = useResponsive();
  const preferences = useV4SurfacePreferences(surface);
  const { layout, mediaRatio, showCategory, showSaveAction } = preferences;
  // The chats of events stay rows, however large the member likes event cards.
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
