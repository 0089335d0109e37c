import { PACKAGED_IMAGES } from '@assets/packagedImages';
import { catalogEntry } from './catalogEntry';

const { icon, adaptiveIcon, favicon, mark, eventArtwork } = PACKAGED_IMAGES;

/** The end of every chain of event pictures. Compare with it to learn whether a real picture will show. */
export const EVENT_ARTWORK_PLACEHOLDER = eventArtwork;

function brand(name: string, packaged: number, usage: 'icon' | 'background' = 'icon') {
  return catalogEntry(`brand-${name}`, { packaged }, usage, 'brand', 'brand');
}

export const brandAssets = {
  appIcon: brand('app-icon', icon),
  splashIcon: brand('splash-icon', mark, 'background'),
  androidAdaptiveForeground: brand('android-adaptive-foreground', adaptiveIcon),
  androidAdaptiveBackground: brand('android-adaptive-background', icon, 'background'),
  androidAdaptiveMonochrome: brand('android-adaptive-monochrome', adaptiveIcon),
  webFavicon: brand('web-favicon', favicon),
  primaryWordmark: brand('primary-wordmark', mark),
  primaryMonogram: brand('primary-monogram', mark),
  inAppMark: brand('in-app-mark', mark),
};
