import { NavigationContext } from 'expo-router/react-navigation';
import { use, useEffect, useRef } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

export interface Announced {
  text: string | null | undefined;
  /** Tells two with the same words apart. */
  id?: string;
  /** Belongs to its screen, so that only its changes are news. */
  isStanding?: boolean;
  /** These words are not on the screen. Android's screen reader says only the visible texts of a live region. */
  isUnseen?: boolean;
}

/**
 * Says a text when it appears or changes. Browsers do so by themselves for a live region, and so does Android, but an
 * iPhone has no live regions.
 */
export function useAnnounced({ text, id, isStanding = false, isUnseen = false }: Announced): void {
  const needsHelp = Platform.OS === 'ios' || (Platform.OS === 'android' && isUnseen);
  const screen = use(NavigationContext);
  const isOld = useRef(isStanding);

  useEffect(() => {
    const isNews = !isOld.current && (screen?.isFocused() ?? true);
    isOld.current = false;
    if (needsHelp && text && isNews)
      AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [id, needsHelp, screen, text]);
}
