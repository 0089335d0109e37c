import { NavigationContext } from 'expo-router/react-navigation';
import { use, useEffect, useRef } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

export interface Announced {
  text: string | null | undefined;
  /** Tells two with the same words apart. */
  id?: string;
  /** Belongs to its screen, so that only its changes are news. */
  isStanding?: boolean;
}

/** Says a text when it appears or changes, for an iPhone's screen reader, which hears of no live region. */
export function useAnnounced({ text, id, isStanding = false }: Announced): void {
  const screen = use(NavigationContext);
  const isOld = useRef(isStanding);

  useEffect(() => {
    const isNews = !isOld.current && (screen?.isFocused() ?? true);
    isOld.current = false;
    if (Platform.OS === 'ios' && text && isNews)
      AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [id, screen, text]);
}
