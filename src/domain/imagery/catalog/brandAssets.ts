/*
 * Builds catalog entries for the app's own artwork from packaged images, so none of them depends
 * on the bucket.
 */
import { PACKAGED_IMAGES } from '@assets/packagedImages';

import { catalogEntry } from './catalogEntry';

/** The last fallback for event pictures. */
export const EVENT_ARTWORK_PLACEHOLDER = PACKAGED_IMAGES.eventArtwork;

/**
 * `src` is added again after the spread because `catalogEntry` returns it as the wider
 * `ImageSource`; callers thus keep the type of the packaged picture.
 */
function brand(name: string, picture: keyof typeof PACKAGED_IMAGES, usage: 'icon' | 'background' = 'icon') {
  const src = PACKAGED_IMAGES[picture];
  return { ...catalogEntry(`brand-${name}`, { packaged: src }, usage, 'brand', 'brand'), src };
}

/**
 * Two entries may share one picture, as the two monogram ones do, but their ids stay distinct.
 */
export const brandAssets = {
  appIcon: brand('app-icon', 'appIcon'),
  splashIcon: brand('splash-icon', 'splashIcon', 'background'),
  androidAdaptiveForeground: brand('android-adaptive-foreground', 'androidForeground'),
  androidAdaptiveBackground: brand('android-adaptive-background', 'androidBackground', 'background'),
  androidAdaptiveMonochrome: brand('android-adaptive-monochrome', 'androidMonochrome'),
  webFavicon: brand('web-favicon', 'favicon'),
  primaryWordmark: brand('primary-wordmark', 'wordmark'),
  primaryMonogram: brand('primary-monogram', 'monogram'),
  inAppMark: brand('in-app-mark', 'monogram'),
};
