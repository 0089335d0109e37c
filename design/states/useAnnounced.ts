import { NavigationContext } from 'expo-router/react-navigation';
import { use, useEffect, useRef } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

export interface Announced {
  text: string | null | undefined;
  /** Tells two with the same words apart. */
  id?: string;
  /** Belongs to its screen, so that only its changes are news. */
  isStanding?: boolean;
  /** Drawn nowhere in these words, so that Android's screen reader finds nothing to say either. */
  isUnseen?: boolean;
}

/** Says a text when it appears or changes, for an iPhone's screen reader, which hears of no live region. */
export function useAnnounced({ text, id, isStanding = false, isUnseen = false }: Announced): void {
  const isHeard = Platform.OS === 'web' || (Platform.OS === 'android' && !isUnseen);
  const screen = use(NavigationContext);
  const isOld = useRef(isStanding);

  useEffect(() => {
    const isNews = !isOld.current && (screen?.isFocused() ?? true);
    isOld.current = false;
    if (!isHeard && text && isNews)
      AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [id, isHeard, screen, text]);
}
