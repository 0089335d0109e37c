import type * as Adapter from '@/platform/location/location';

import { deviceLocation } from '../../deviceLocation';

export const readLocationPermission: typeof Adapter.readLocationPermission = async () =>
  deviceLocation.permission;

export const promptForLocationPermission: typeof Adapter.promptForLocationPermission = async () => {
  deviceLocation.promptCount += 1;
  deviceLocation.permission = deviceLocation.promptAnswer;
  return deviceLocation.permission;
};

export const areLocationServicesEnabled: typeof Adapter.areLocationServicesEnabled = async () =>
  deviceLocation.servicesEnabled;

export const readLastKnownFix: typeof Adapter.readLastKnownFix = async () => deviceLocation.lastKnownFix;

export const requestFix: typeof Adapter.requestFix = () => deviceLocation.requestFix();
