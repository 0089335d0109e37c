import { PACKAGED_IMAGES } from '@assets/packagedImages';

/** The brand monogram with its glow, shown while a fallback picture loads. */
export const FALLBACK_IMAGE_PLACEHOLDER = PACKAGED_IMAGES.monogram;
