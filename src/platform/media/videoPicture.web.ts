import type * as Adapter from './videoPicture';

/** Many browsers can't decode HEVC, the usual format of iPhones. They then play only the sound and report no error. */
export const hasPicture: typeof Adapter.hasPicture = (view) => view?.nativeRef.current?.videoWidth !== 0;
