import type { ColorScheme } from '@/platform/appearance/systemAppearance';

import { OravineGlow, OravineGlowLight, OravineV3 } from './brandPalette';

export type CityEditionKey = 'default' | 'miami';

/** Colours with a meaning, such as errors. They are the same in every edition. */
const SIGNALS = {
  dark: {
    red: '#FF5470',
    error: '#FF8E9B',
    orange: '#FFAB4D',
    amber: '#FFD166',
    green: '#4ADE80',
    blue: '#62B8FF',
    violet: '#B992FF',
    purple: '#8455F0',
    purpleLight: '#CDB8FF',
  },
  light: {
    red: '#C81E3C',
    error: '#B3261E',
    orange: '#A34D00',
    amber: '#935400',
    green: '#15733A',
    blue: '#0B63B8',
    violet: '#7337CC',
    purple: '#6D35DB',
    purpleLight: '#5B2DB5',
  },
};

const BRAND_DARK = {
  ...SIGNALS.dark,
  canvas: OravineV3.dark.canvas,
  wash: OravineGlow.bgGreen,
  panel: OravineV3.dark.panel,
  raised: '#071E14',
  control: OravineV3.dark.control,
  navBar: OravineV3.dark.navBar,
  hairline: '#123023',
  line: OravineV3.dark.panelBorder,
  lineStrong: OravineGlow.greenDark,
  text: OravineV3.dark.text,
  textBright: '#D7E9E0',
  textSecondary: OravineV3.dark.textSecondary,
  textMuted: OravineV3.dark.textMuted,
  navInactive: OravineV3.dark.navInactive,
  accent: OravineV3.dark.accent,
  accentSoft: OravineGlow.mintSoft,
  accentMid: OravineGlow.mintMid,
  accentDeep: OravineGlow.greenMid,
  onAccent: OravineV3.dark.onAccent,
};

/**
 * The few solid colours from which a theme is derived. In `BRAND_DARK`, each role must have a different colour, because
 * other themes find the role by this colour.
 */
export type Palette = typeof BRAND_DARK;

const BRAND_LIGHT: Palette = {
  ...SIGNALS.light,
  canvas: OravineV3.light.canvas,
  wash: OravineGlowLight.bgGreen,
  panel: OravineV3.light.panel,
  raised: '#F2F9F5',
  control: OravineV3.light.control,
  navBar: OravineV3.light.navBar,
  hairline: '#DCEBE2',
  line: OravineV3.light.panelBorder,
  lineStrong: OravineGlowLight.greenDark,
  text: OravineV3.light.text,
  textBright: '#1F4234',
  textSecondary: OravineV3.light.textSecondary,
  textMuted: OravineV3.light.textMuted,
  navInactive: OravineV3.light.navInactive,
  accent: OravineV3.light.accent,
  accentSoft: OravineGlowLight.mintSoft,
  accentMid: OravineGlowLight.mintMid,
  accentDeep: OravineGlowLight.greenMid,
  onAccent: OravineV3.light.onAccent,
};

const MIAMI_DARK: Palette = {
  ...SIGNALS.dark,
  canvas: '#0A0616',
  wash: '#1A0F33',
  panel: '#150D2A',
  raised: '#1D1238',
  control: '#261847',
  navBar: '#20143D',
  hairline: '#2A1D4A',
  line: '#3D2A6B',
  lineStrong: '#553A8C',
  text: '#FFF6FB',
  textBright: '#EBDFF5',
  textSecondary: '#D0C2E6',
  textMuted: '#A898C4',
  navInactive: '#B4A1D6',
  accent: '#FF9ACB',
  accentSoft: '#FFB3B8',
  accentMid: '#F27DB6',
  accentDeep: '#9A4A8F',
  onAccent: '#22061A',
};

const MIAMI_LIGHT: Palette = {
  ...SIGNALS.light,
  canvas: '#FFF9F6',
  wash: '#FFEBE6',
  panel: '#FFFFFF',
  raised: '#FFF4F2',
  control: '#FDEFF2',
  navBar: '#FCEEF1',
  hairline: '#F6E1E6',
  line: '#F1CDD9',
  lineStrong: '#E5ABC1',
  text: '#2A1233',
  textBright: '#43234D',
  textSecondary: '#5E3A66',
  textMuted: '#76587C',
  navInactive: '#6E4A78',
  accent: '#BE1E6B',
  accentSoft: '#A32A5F',
  accentMid: '#B03A78',
  accentDeep: '#9A4A8F',
  onAccent: '#FFFFFF',
};

export const PALETTES: Record<CityEditionKey, Record<ColorScheme, Palette>> = {
  default: { dark: BRAND_DARK, light: BRAND_LIGHT },
  miami: { dark: MIAMI_DARK, light: MIAMI_LIGHT },
};
