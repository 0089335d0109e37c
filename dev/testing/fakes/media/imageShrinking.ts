import type * as real from '@/platform/media/imageShrinking';

/** Photos are small enough in tests. */
export const shrinkImage: typeof real.shrinkImage = async (uri) => uri;
