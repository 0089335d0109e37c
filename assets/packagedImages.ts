/** Only a bundler can load a picture, so scripts that import this module in plain Node get 0 instead. */
function packaged(load: () => number): number {
  return typeof __DEV__ === 'undefined' ? 0 : load();
}

/** Drawn by `dev/artwork/drawBrandAssets.ts` and `dev/artwork/drawPackagedPictures.ts`. */
export const PACKAGED_IMAGES = {
  appIcon: packaged(() => require('./images/app-icon-ios-1024.png')),
  splashIcon: packaged(() => require('./images/splash-icon.png')),
  androidForeground: packaged(() => require('./images/android-icon-foreground.png')),
  androidBackground: packaged(() => require('./images/android-icon-background.png')),
  androidMonochrome: packaged(() => require('./images/android-icon-monochrome.png')),
  favicon: packaged(() => require('./images/favicon.png')),
  wordmark: packaged(() => require('./brand/oravine/logos/logo-oravine-wordmark-glow.png')),
  monogram: packaged(() => require('./brand/oravine/logos/logo-oravine-ov-monogram-glow.png')),
  eventArtwork: packaged(() => require('./images/event-artwork-placeholder.jpg')),
  welcomeCrowd: packaged(() => require('./images/welcome-crowd-background.jpg')),
};
