import { Colors } from './colors';

const NO_OFFSET = { width: 0, height: 0 };

interface TextShadow {
  color: string;
  radius: number;
  offset?: { width: number; height: number };
}

export function buildTextShadow({ color, radius, offset = NO_OFFSET }: TextShadow) {
  return { textShadowColor: color, textShadowOffset: offset, textShadowRadius: radius };
}

function buildAccentShadow(shadowOpacity: number, shadowRadius: number, elevation: number) {
  return { shadowColor: Colors.ovMint, shadowOffset: NO_OFFSET, shadowOpacity, shadowRadius, elevation };
}

export const logoGlow = buildTextShadow({ color: Colors.ovGlowStrong, radius: 18 });
export const textGlow = buildTextShadow({ color: Colors.ovGlow, radius: 12 });

export const softBorder = { borderWidth: 1, borderColor: Colors.ovBorder };
export const focusBorder = { borderWidth: 1, borderColor: Colors.ovGlowStrong };

export const buttonGlow = buildAccentShadow(0.42, 18, 8);
export const cardGlow = { ...softBorder, ...buildAccentShadow(0.18, 14, 4) };
