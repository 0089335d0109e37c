import { useEffect } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/** Says a text when it appears or changes, for an iPhone's screen reader, which hears of no live region. */
export function useAnnounced(text: string | null | undefined, id?: string): void {
  useEffect(() => {
    if (Platform.OS === 'ios' && text)
      AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [id, text]);
}
