/*
 * Builds a border and a button shadow from accent tokens, so that `editionTokens` can recolour
 * both for the edition and scheme.
 */
import { Colors } from './colors';

const NO_OFFSET = { width: 0, height: 0 };

function buildAccentShadow(shadowOpacity: number, shadowRadius: number, elevation: number) {
  return { shadowColor: Colors.ovMint, shadowOffset: NO_OFFSET, shadowOpacity, shadowRadius, elevation };
}

export const softBorder = { borderWidth: 1, borderColor: Colors.ovBorder };

export const buttonGlow = buildAccentShadow(0.42, 18, 8);
