import * as LocalAuthentication from 'expo-local-authentication';

export type BiometricType = 'face' | 'fingerprint' | 'iris';

const TYPE_NAMES: Record<LocalAuthentication.AuthenticationType, BiometricType> = {
  [LocalAuthentication.AuthenticationType.FACIAL_RECOGNITION]: 'face',
  [LocalAuthentication.AuthenticationType.FINGERPRINT]: 'fingerprint',
  [LocalAuthentication.AuthenticationType.IRIS]: 'iris',
};

/** Always false in a browser. */
export async function hasEnrolledBiometrics(): Promise<boolean> {
  return (await LocalAuthentication.hasHardwareAsync()) && LocalAuthentication.isEnrolledAsync();
}

export async function listBiometricTypes(): Promise<BiometricType[]> {
  const types = await LocalAuthentication.supportedAuthenticationTypesAsync();
  return types.flatMap((type) => TYPE_NAMES[type] ?? []);
}

/** The device's passcode is accepted too. */
export function promptBiometrics(texts: {
  promptMessage: string;
  cancelLabel: string;
}): Promise<{ success: boolean; error?: string }> {
  return LocalAuthentication.authenticateAsync({ ...texts, disableDeviceFallback: false });
}
