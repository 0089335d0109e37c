import * as Application from 'expo-application';
import Constants from 'expo-constants';
import { osVersion } from 'expo-device';
import { Platform } from 'react-native';

export type PlatformName = 'android' | 'ios' | 'web';

export type AppConfig = {
  version?: string;
  runtimeVersion?: string | { policy: string };
  updates?: object;
  extra?: Record<string, unknown>;
};

export function getPlatformName(): PlatformName {
  return Platform.OS === 'android' || Platform.OS === 'ios' ? Platform.OS : 'web';
}

/** On Android the API level. Otherwise the version of iOS, or of the browser's operating system, as text. */
export function getOsVersion(): string | number | null {
  return getPlatformName() === 'web' ? osVersion : Platform.Version;
}

export function getAppConfig(): AppConfig {
  return Constants.expoConfig ?? {};
}

export function resolveNativeBuildNumber(): string {
  return Application.nativeBuildVersion ?? 'unknown';
}
