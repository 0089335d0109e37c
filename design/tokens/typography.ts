import { Platform, type TextStyle } from 'react-native';

/** Each platform's own interface font. On Android, its name is "sans-serif". */
export const APP_FONT_FAMILY = Platform.OS === 'android' ? 'sans-serif' : 'System';

/**
 * Returns this platform's font for one of Android's. Browsers draw fonts that they don't know, such as
 * "sans-serif-black", with a serif font. iOS doesn't know "serif".
 */
export function toPlatformFont(androidFont: string): string {
  if (Platform.OS === 'android') return androidFont;
  if (androidFont !== 'serif') return APP_FONT_FAMILY;
  return Platform.OS === 'ios' ? 'ui-serif' : androidFont;
}

const fontFamily = APP_FONT_FAMILY;

export const TypeScale = {
  display: { fontFamily, fontSize: 34, lineHeight: 41, fontWeight: '700' },
  screenTitle: { fontFamily, fontSize: 28, lineHeight: 35, fontWeight: '700' },
  photoTitle: { fontFamily, fontSize: 22, lineHeight: 28, fontWeight: '700' },
  sectionHeading: { fontFamily, fontSize: 20, lineHeight: 27, fontWeight: '700' },
  action: { fontFamily, fontSize: 17, lineHeight: 22, fontWeight: '700' },
  cardTitle: { fontFamily, fontSize: 16, lineHeight: 23, fontWeight: '700' },
  formInput: { fontFamily, fontSize: 16, lineHeight: 24, fontWeight: '400' },
  body: { fontFamily, fontSize: 15, lineHeight: 23, fontWeight: '400' },
  button: { fontFamily, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  navigation: { fontFamily, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  chip: { fontFamily, fontSize: 14, lineHeight: 19, fontWeight: '700' },
  supporting: { fontFamily, fontSize: 13, lineHeight: 20, fontWeight: '400' },
  label: { fontFamily, fontSize: 13, lineHeight: 19, fontWeight: '600' },
  metadata: { fontFamily, fontSize: 12, lineHeight: 18, fontWeight: '400' },
  eyebrow: { fontFamily, fontSize: 12, lineHeight: 16, fontWeight: '700', letterSpacing: 0.6 },
  tabLabel: { fontFamily, fontSize: 11, lineHeight: 13, fontWeight: '500' },
} as const satisfies Record<string, TextStyle>;

export type TextVariant = keyof typeof TypeScale;

/** The sign-in and onboarding screens take some values from here. Elsewhere, use `TypeScale`. */
export const Typography = {
  headerTitle: { fontFamily, fontSize: 32, fontWeight: '700' },
  headerSubtitle: { fontFamily, fontSize: 14, fontWeight: '400' },
  cardTitle: { fontFamily, fontSize: 16, fontWeight: '600' },
  cardBody: { fontFamily, fontSize: 14, fontWeight: '400' },
  cardMeta: { fontFamily, fontSize: 12, fontWeight: '400' },
  sectionHeader: { fontFamily, fontSize: 13, fontWeight: '600' },
  statusText: { fontFamily, fontSize: 11, fontWeight: '400' },
  buttonLabel: { fontFamily, fontSize: 14, fontWeight: '600' },
  formLabel: { fontFamily, fontSize: 12, fontWeight: '600' },
  buttonLabelLarge: { fontSize: 20, lineHeight: 26, fontWeight: '700' },
  displayTitle: { fontSize: 42, lineHeight: 48, fontWeight: '800', letterSpacing: -1.2 },
  displaySubtitle: { fontSize: 22, lineHeight: 30, fontWeight: '500' },
  selectionLabel: { fontSize: 20, lineHeight: 26, fontWeight: '700' },
  legalCopy: { fontSize: 15, lineHeight: 22, fontWeight: '400' },
  legalLink: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  eventDisplayTitle: { fontSize: 20, fontWeight: '700' },
  statNumber: { fontSize: 22, fontWeight: '800' },
  fanPulseScore: { fontSize: 32, fontWeight: '800' },
  fanPulseLabel: { fontSize: 12, fontWeight: '600' },
  levelBadge: { fontSize: 13, fontWeight: '700' },
} as const satisfies Record<string, TextStyle>;
