import { createElement } from 'react';

export const canRecordVideo = true;
export const hasLamp = true;

export function DeviceCamera() {
  return createElement('View', { testID: 'device-camera' });
}
