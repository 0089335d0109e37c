import type * as real from '@/platform/media/imageShrinking';

/** Returns the photo unchanged, because photos in tests are small enough. */
export const shrinkImage: typeof real.shrinkImage = async (uri) => uri;
