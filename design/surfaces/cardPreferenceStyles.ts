import type { ViewStyle } from 'react-native';

import { isKeyOf } from '@/core/values/read';
import {
  resolveV4MediaAspectRatio,
  shouldDisplayV4Media,
  type V4CardLayout,
  type V4CardPreferences,
  type V4CardSurface,
} from '@/domain/settings/cardPreferences';

import { MAP_CATEGORY_PIN_COLORS } from '../tokens/categoryColors';
import type { ThemeColors } from '../tokens/colors';

const DENSE = { radius: 14, padding: 12, roomGap: 5 };

const LAYOUT_METRICS: Record<V4CardLayout, typeof DENSE> = {
  compact: DENSE,
  text: DENSE,
  standard: { radius: 18, padding: 16, roomGap: 9 },
  featured: { radius: 22, padding: 20, roomGap: 9 },
};

const ACCENT_TOKENS = {
  mint: 'ovBorder',
  purple: 'createPurple',
  neutral: 'cardBorder',
  category: 'ovBorder',
} as const;

export function resolveV4CardAccent(
  colors: ThemeColors,
  { accent }: V4CardPreferences,
  category?: string | null,
): string {
  const categoryColor =
    accent === 'category' && isKeyOf(MAP_CATEGORY_PIN_COLORS, category) && MAP_CATEGORY_PIN_COLORS[category];
  return categoryColor || colors[ACCENT_TOKENS[accent]];
}

export function resolveV4CardSurfaceStyle(
  colors: ThemeColors,
  preferences: V4CardPreferences,
  surface?: V4CardSurface,
  category?: string | null,
): ViewStyle {
  const { radius, roomGap } = LAYOUT_METRICS[preferences.layout];
  return {
    backgroundColor: colors.bgSurfaceRaised,
    borderColor: resolveV4CardAccent(colors, preferences, category),
    borderWidth: 1,
    borderRadius: radius,
    ...(surface === 'room' && { marginBottom: roomGap }),
  };
}

export function resolveV4CardPadding({ layout }: V4CardPreferences): number {
  return LAYOUT_METRICS[layout].padding;
}

export function resolveV4CardMediaStyle(preferences: V4CardPreferences) {
  if (!shouldDisplayV4Media(preferences)) return undefined;
  return { width: '100%', aspectRatio: resolveV4MediaAspectRatio(preferences.mediaRatio) } as const;
}
