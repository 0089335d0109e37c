import { OravineV3 } from './brandPalette';
import { toToken, withAlpha } from './colorValue';
import { PALETTES } from './palettes';

const base = PALETTES.default.dark;
const token = (color: string, alpha = 1) => withAlpha(toToken(color), alpha);

/**
 * The colour tokens. Use them in a style sheet and pass it to `useEditionStyles`, or read them from `useEditionColors`.
 * Used directly, they always show the dark brand look.
 */
export const Colors = {
  // Semantic roles
  v3Canvas: token(base.canvas),
  v3Panel: token(base.panel),
  v3PanelBorder: token(base.line),
  v3Control: token(base.control),
  v3ControlBorder: token(base.line),
  v3NavBar: token(base.navBar),
  v3NavInactive: token(base.navInactive),
  v3Hero: token(base.control),
  v3Text: token(base.text),
  v3TextSecondary: token(base.textSecondary),
  v3TextMuted: token(base.textMuted),
  v3Accent: token(base.accent),
  v3OnAccent: token(base.onAccent),
  v3Create: token(base.accent),
  v3OnCreate: token(base.onAccent),

  // On photos and mood cards, which are dark in both schemes
  v3PhotoScrim: OravineV3.photoScrim,
  v3PhotoText: OravineV3.photoText,
  v3PhotoAccent: OravineV3.photoAccent,
  v3PhotoOnAccent: OravineV3.photoOnAccent,
  v3PhotoAccentBorder: OravineV3.photoAccentBorder,
  v3MoodPurple: OravineV3.moodPurple,
  v3MoodGreen: OravineV3.moodGreen,
  v3MoodEyebrow: OravineV3.moodEyebrow,
  v3MoodText: OravineV3.moodText,

  // Brand
  ovBg: token(base.canvas),
  ovBgGreen: token(base.wash),
  ovPanel: token(base.panel),
  ovMint: token(base.accent),
  ovMintSoft: token(base.accentSoft),
  ovGreenMid: token(base.accentDeep),
  ovGreenDark: token(base.lineStrong),
  ovText: token(base.text),
  ovMuted: token(base.textSecondary),
  ovDim: token(base.textMuted),
  ovBorder: token(base.accent, 0.28),
  ovGlow: token(base.accent, 0.42),
  ovGlowStrong: token(base.accent, 0.7),

  // Text
  text: token(base.text),
  textPrimary: token(base.text),
  textSecondary: token(base.textSecondary),
  textSecondaryBright: token(base.textBright),
  textMuted: token(base.textMuted),
  textOnAccent: token(base.onAccent),

  // Backgrounds and surfaces
  background: token(base.canvas),
  bgPrimary: token(base.canvas),
  bgSurface: token(base.panel),
  bgSurfaceRaised: token(base.raised),
  card: token(base.panel),
  surfaceSelected: token(base.accent, 0.16),
  surfaceTransparent: 'transparent',

  // Borders and rules
  divider: token(base.hairline),
  cardBorder: token(base.hairline),
  cardBorderGlow: token(base.accent, 0.28),
  cardBorderHairline: token(base.text, 0.08),

  // Accents
  brandMint: token(base.accent),
  brandMintMuted: token(base.accentMid),
  brandMintTint12: token(base.accent, 0.12),
  primaryAccent: token(base.accent),
  /**
   * The background for text in the accent colour. On a tinted card, a stronger tint would make the text hard to read.
   */
  primaryAccentTint06: token(base.accent, 0.06),
  primaryAccentTint08: token(base.accent, 0.08),
  neonLime: token(base.accent),
  neonLimeGlow: token(base.accent, 0.42),
  neonLimeTint08: token(base.accent, 0.08),
  neonLimeTint25: token(base.accent, 0.25),
  neonGreen: token(base.green),
  neonRed: token(base.red),
  neonOrange: token(base.orange),
  neonBlue: token(base.blue),
  neonPurple: token(base.violet),

  // Create flows
  purple: token(base.violet),
  createPurple: token(base.purple),
  createPurpleLight: token(base.purpleLight),
  createPurpleTint12: token(base.purple, 0.12),
  createPurpleTint15: token(base.purple, 0.15),
  createPurpleTint18: token(base.purple, 0.18),
  createPurpleTint20: token(base.purple, 0.2),
  createPurpleTint28: token(base.purple, 0.28),
  createPurpleTint35: token(base.purple, 0.35),
  createError: token(base.error),
  createWarning: token(base.amber),

  // Status
  successTint: token(base.green, 0.14),
  warningTint: token(base.amber, 0.14),
  errorTint: token(base.red, 0.12),
  mutedTint: token(base.textMuted, 0.14),
  profileError: token(base.error),

  // Overlays, which darken the screen in both schemes
  backdrop: 'rgba(0, 0, 0, 0.62)',
  overlaySoft: 'rgba(0, 0, 0, 0.28)',
  overlayMedium: 'rgba(0, 0, 0, 0.5)',
  overlayStrong: 'rgba(0, 0, 0, 0.76)',
};

export type ThemeColors = typeof Colors;
export type ColorToken = keyof ThemeColors;
