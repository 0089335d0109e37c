import { createElement } from 'react';

export const canRecordVideo = true;
export const hasTorch = true;

export function DeviceCamera() {
  return createElement('View', { testID: 'device-camera' });
}
