import type * as Adapter from './videoPicture';

/**
 * Many browsers can't decode HEVC, the usual format of iPhones. They then play only the sound and report no error.
 * If there is no sound either, Chrome reports that it supports nothing in the file.
 */
export const hasPicture: typeof Adapter.hasPicture = (view) => view?.nativeRef.current?.videoWidth !== 0;

/** A damaged file has another message. */
export const explainFailure: typeof Adapter.explainFailure = (error) =>
  error?.message.includes('NO_SUPPORTED_STREAMS') ? 'unsupported' : 'unreadable';

export const canShowVideo: typeof Adapter.canShowVideo = (uri) =>
  new Promise((resolve) => {
    const video = document.createElement('video');
    video.addEventListener('loadedmetadata', () => resolve(video.videoWidth > 0));
    video.addEventListener('error', () => resolve(false));
    video.src = uri;
  });
