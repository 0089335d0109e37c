import { device } from '../../device';

export function getDeviceLanguageTags(): string[] {
  return device.languageTags;
}
