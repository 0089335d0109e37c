import type * as Biometrics from '@/platform/identity/biometrics';

import { device } from '../../device';

export const hasEnrolledBiometrics: typeof Biometrics.hasEnrolledBiometrics = async () =>
  device.biometrics.types.length > 0;
export const listBiometricTypes: typeof Biometrics.listBiometricTypes = async () => device.biometrics.types;

export const promptBiometrics: typeof Biometrics.promptBiometrics = async () => {
  const { error } = device.biometrics;
  return { success: !error, error };
};
