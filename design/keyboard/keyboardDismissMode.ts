import { Platform } from 'react-native';

/** In a browser any scroll counts as a drag, even the one that brings a focused field into view. */
export function resolveFrameSyncedKeyboardDismissMode(): 'on-drag' | 'none' {
  return Platform.OS === 'web' ? 'none' : 'on-drag';
}
