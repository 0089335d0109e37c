import { isKeyOf, readRecord } from '@/core/values/read';

const TITLE_STYLES = {
  classic: {
    label: 'Classic',
    canvas: 28,
    preview: 20,
    font: { fontFamily: 'sans-serif', fontWeight: '800', letterSpacing: 0.15 },
  },
  bold: {
    label: 'Bold',
    canvas: 30,
    preview: 22,
    font: { fontFamily: 'sans-serif-black', fontWeight: '900', letterSpacing: -0.6 },
  },
  soft: {
    label: 'Soft',
    canvas: 28,
    preview: 20,
    font: { fontFamily: 'sans-serif-light', fontWeight: '500', letterSpacing: 1.1 },
  },
  fancy: {
    label: 'Fancy',
    canvas: 30,
    preview: 22,
    font: { fontFamily: 'serif', fontWeight: '700', fontStyle: 'italic', letterSpacing: 0.4 },
  },
} as const;

export type CreateTitleStyleId = keyof typeof TITLE_STYLES;
export const CREATE_TITLE_STYLE_IDS = [
  'classic',
  'bold',
  'soft',
  'fancy',
] as const satisfies CreateTitleStyleId[];
export const CREATE_TITLE_STYLE_OPTIONS = CREATE_TITLE_STYLE_IDS.map((id) => ({
  id,
  label: TITLE_STYLES[id].label,
}));

export const DEFAULT_CREATE_TITLE_STYLE_ID = 'classic';

export function isCreateTitleStyleId(value: unknown): value is CreateTitleStyleId {
  return isKeyOf(TITLE_STYLES, value);
}

export function normalizeCreateTitleStyleId(value: unknown): CreateTitleStyleId {
  return isCreateTitleStyleId(value) ? value : DEFAULT_CREATE_TITLE_STYLE_ID;
}

export function readTitleStyleIdFromSourcePayload(sourcePayload: unknown): CreateTitleStyleId | undefined {
  const { titleStyleId } = readRecord(sourcePayload);
  return isCreateTitleStyleId(titleStyleId) ? titleStyleId : undefined;
}

export function resolveCreateTitleTextStyle(
  id: unknown,
  { size = 'canvas' }: { size?: 'canvas' | 'preview' | 'inherit' } = {},
) {
  const style = TITLE_STYLES[normalizeCreateTitleStyleId(id)];
  return size === 'inherit' ? style.font : { ...style.font, fontSize: style[size] };
}
