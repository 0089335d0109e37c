import { Appearance } from 'react-native';

export function onPlatformSchemeChange(listener: () => void): void {
  Appearance.addChangeListener(listener);
}
