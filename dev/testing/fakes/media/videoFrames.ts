import type * as real from '@/platform/media/videoFrames';

import { device } from '../../device';

export const captureVideoFrames: typeof real.captureVideoFrames = async () => device.videoFrames;
