import { PACKAGED_IMAGES } from '@assets/packagedImages';

export const FALLBACK_IMAGE_PLACEHOLDER = PACKAGED_IMAGES.monogram;
