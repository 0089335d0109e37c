/*
 * Holds the colours, type styles and measures for sign-in and onboarding. Weights and letter
 * spacing come from the shared typography, while font sizes and line heights depend on a width
 * function that the caller passes in. That keeps the resolvers free of hooks, and each passes a
 * minimum and a maximum for its sizes.
 */
import { OravineGlow, OravineV3 } from './brandPalette';
import { Colors } from './colors';
import { Typography } from './typography';

/** Sign-in and onboarding are always dark, regardless of the appearance setting. */
export const AuthOnboardingColors = {
  background: OravineGlow.bg,
  textPrimary: OravineGlow.text,
  textSecondary: OravineV3.dark.textSecondary,
  textMuted: OravineGlow.greenMuted,
  brandPrimary: OravineGlow.mint,
  brandPrimaryPressed: OravineGlow.mintMid,
  brandBorder: OravineGlow.border,
  buttonPrimaryBackground: OravineGlow.mint,
  buttonPrimaryText: OravineGlow.bg,
  buttonSecondaryBackground: '#F7FCF9',
  buttonSecondaryText: OravineGlow.bg,
  inputText: OravineGlow.text,
  surfaceTransparent: Colors.surfaceTransparent,
  surfaceSelected: '#D9F7E8',
  borderSubtle: OravineGlow.border,
  surfacePanel: OravineV3.dark.panel,
  surfaceControl: OravineV3.dark.control,
  panelBorder: OravineGlow.greenDeep,
};

export const AuthOnboardingTypography = {
  display: {
    fontWeight: Typography.displayTitle.fontWeight,
    letterSpacing: Typography.displayTitle.letterSpacing,
  },
  subtitle: { fontWeight: Typography.displaySubtitle.fontWeight },
  button: { fontWeight: Typography.buttonLabelLarge.fontWeight },
  selection: { fontWeight: Typography.selectionLabel.fontWeight },
  legal: { fontWeight: Typography.legalCopy.fontWeight },
  legalLink: { fontWeight: Typography.legalLink.fontWeight },
} as const;

export const AuthOnboardingLayout = {
  controlMinHeight: 52,
  optionMinHeight: 44,
  optionPanelRadius: 20,
  optionPanelPadding: 16,
  optionGap: 8,
} as const;

type ResponsiveWidth = (percentage: number, minimum: number, maximum: number) => number;

/**
 * The line height is a multiple of the font size, so both change together. A display size of 30
 * gives 34.5, and 40 gives 46.
 */
const withLeading = (fontSize: number, leading: number) => ({ fontSize, lineHeight: fontSize * leading });

export function resolveAuthDisplayTypography(rw: ResponsiveWidth) {
  return {
    ...withLeading(rw(8.6, 30, 40), 1.15),
    letterSpacing: AuthOnboardingTypography.display.letterSpacing,
  };
}

export function resolveAuthSubtitleTypography(rw: ResponsiveWidth) {
  return withLeading(rw(4.2, 15, 18), 1.45);
}

/**
 * Size and line height have separate bounds here, from 18 on 24 up to 20 on 26, so their ratio
 * isn't constant.
 */
export function resolveAuthButtonTypography(rw: ResponsiveWidth) {
  return { fontSize: rw(5.1, 18, 20), lineHeight: rw(6.7, 24, 26) };
}

export function resolveAuthLegalTypography(rw: ResponsiveWidth) {
  return { fontSize: rw(3.8, 13, 15), lineHeight: rw(5.5, 20, 22) };
}
