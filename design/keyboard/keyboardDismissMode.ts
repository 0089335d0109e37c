import { Platform } from 'react-native';

/**
 * Browsers count every scroll as a drag, even the scroll that brings a focused field into view. So don't close the
 * keyboard on scrolling there.
 */
export function resolveFrameSyncedKeyboardDismissMode(): 'on-drag' | 'none' {
  return Platform.OS === 'web' ? 'none' : 'on-drag';
}
