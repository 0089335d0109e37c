import { isOneOf, isRecord, readBoolean, readOneOf, readRecord } from '@/core/values/read';

const V4_CARD_LAYOUTS = ['standard', 'compact', 'featured', 'text'] as const;
const V4_MEDIA_RATIOS = ['16:9', '1:1', '4:5', '2:1'] as const;
const V4_CARD_ACCENTS = ['mint', 'purple', 'neutral', 'category'] as const;
const V4_CARD_MOTIONS = ['system', 'reduced'] as const;
export const V4_CARD_SURFACES = ['pulse', 'room', 'creator', 'plans'] as const;

export type V4CardLayout = (typeof V4_CARD_LAYOUTS)[number];
export type V4MediaRatio = (typeof V4_MEDIA_RATIOS)[number];
export type V4CardSurface = (typeof V4_CARD_SURFACES)[number];
type V4SurfaceLayouts = Partial<Record<V4CardSurface, V4CardLayout>>;

export type V4CardPreferences = Readonly<{
  layout: V4CardLayout;
  mediaRatio: V4MediaRatio;
  accent: (typeof V4_CARD_ACCENTS)[number];
  showImage: boolean;
  showCategory: boolean;
  showSaveAction: boolean;
  motion: (typeof V4_CARD_MOTIONS)[number];
  surfaceLayouts: Readonly<V4SurfaceLayouts>;
}>;

export const DEFAULT_V4_CARD_PREFERENCES: V4CardPreferences = Object.freeze({
  layout: 'standard',
  mediaRatio: '16:9',
  accent: 'mint',
  showImage: true,
  showCategory: true,
  showSaveAction: true,
  motion: 'system',
  surfaceLayouts: Object.freeze({}),
});

export const V4_CARD_PREFERENCES_VERSION = 2;

const ASPECT_RATIOS: Record<V4MediaRatio, number> = { '16:9': 16 / 9, '1:1': 1, '4:5': 0.8, '2:1': 2 };

export function normalizeV4SurfaceLayouts(value: unknown): V4SurfaceLayouts {
  const stored = readRecord(value);
  const layouts: V4SurfaceLayouts = {};
  for (const surface of V4_CARD_SURFACES) {
    const layout = stored[surface];
    if (isOneOf(layout, V4_CARD_LAYOUTS)) layouts[surface] = layout;
  }
  return layouts;
}

export function normalizeV4CardPreferences(fields: Record<string, unknown>): V4CardPreferences {
  const defaults = DEFAULT_V4_CARD_PREFERENCES;
  return {
    layout: readOneOf(fields.layout, V4_CARD_LAYOUTS) ?? defaults.layout,
    mediaRatio: readOneOf(fields.mediaRatio, V4_MEDIA_RATIOS) ?? defaults.mediaRatio,
    accent: readOneOf(fields.accent, V4_CARD_ACCENTS) ?? defaults.accent,
    showImage: readBoolean(fields.showImage) ?? defaults.showImage,
    showCategory: readBoolean(fields.showCategory) ?? defaults.showCategory,
    showSaveAction: readBoolean(fields.showSaveAction) ?? defaults.showSaveAction,
    motion: readOneOf(fields.motion, V4_CARD_MOTIONS) ?? defaults.motion,
    surfaceLayouts: normalizeV4SurfaceLayouts(fields.surfaceLayouts),
  };
}

export function parseV4CardPreferences(value: unknown): V4CardPreferences | null {
  const { version, preferences } = readRecord(value);
  if (!isRecord(preferences)) return null;
  if (version === 1) return normalizeV4CardPreferences({ ...preferences, surfaceLayouts: {} });
  return version === V4_CARD_PREFERENCES_VERSION ? normalizeV4CardPreferences(preferences) : null;
}

export function serializeV4CardPreferences(preferences: V4CardPreferences): string {
  return JSON.stringify({ version: V4_CARD_PREFERENCES_VERSION, preferences });
}

export function resolveV4MediaAspectRatio(ratio: V4MediaRatio): number {
  return ASPECT_RATIOS[ratio];
}

export function resolveV4SurfaceLayout(preferences: V4CardPreferences, surface: V4CardSurface): V4CardLayout {
  return preferences.surfaceLayouts[surface] ?? preferences.layout;
}

export function shouldDisplayV4Media({ showImage, layout }: V4CardPreferences): boolean {
  return showImage && layout !== 'text';
}

export function resolveV4EventCardVariant<Variant extends string>(
  requested: Variant,
  { showImage, layout }: V4CardPreferences,
): Variant | Exclude<V4CardLayout, 'text'> | 'minimal' {
  if (requested !== 'standard') return requested;
  return showImage && layout !== 'text' ? layout : 'minimal';
}
