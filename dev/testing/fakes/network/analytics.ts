import type * as Adapter from '@/platform/network/analytics';

import { device } from '../../device';

export const createAnalyticsClient: typeof Adapter.createAnalyticsClient = () => ({
  capture: (name, properties) => void device.analyticsEvents.push({ name, properties }),
});
