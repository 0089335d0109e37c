/** The brand monogram with its glow, shown while a piece of fallback artwork loads. */
export const FALLBACK_IMAGE_PLACEHOLDER: number = require('@assets/brand/icon.png');
