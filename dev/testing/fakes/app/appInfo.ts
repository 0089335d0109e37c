import type * as Adapter from '@/platform/app/appInfo';

import { device } from '../../device';

export const getPlatformName: typeof Adapter.getPlatformName = () => device.platform;
export const getOsVersion: typeof Adapter.getOsVersion = () => '18.1';
export const getAppConfig: typeof Adapter.getAppConfig = () => device.appConfig;
export const resolveNativeBuildNumber: typeof Adapter.resolveNativeBuildNumber = () => '42';
