/** Only a bundler can load a picture. Scripts that run the app's rules in Node get an empty handle. */
function packaged(load: () => number): number {
  return typeof __DEV__ === 'undefined' ? 0 : load();
}

/** Drawn by `dev/artwork/drawBrandAssets.ts` and `dev/artwork/drawPackagedPictures.ts`. */
export const PACKAGED_IMAGES = {
  icon: packaged(() => require('./brand/icon.png')),
  adaptiveIcon: packaged(() => require('./brand/adaptive-icon.png')),
  favicon: packaged(() => require('./brand/favicon.png')),
  mark: packaged(() => require('./brand/mark.png')),
  eventArtwork: packaged(() => require('./images/event-artwork-placeholder.jpg')),
  welcomeCrowd: packaged(() => require('./images/welcome-crowd-background.jpg')),
};
