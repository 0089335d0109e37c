import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

export function canOpenUrl(url: string): Promise<boolean> {
  return Linking.canOpenURL(url);
}

export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
}

export async function openInAppBrowser(url: string): Promise<void> {
  await openBrowserAsync(url);
}
