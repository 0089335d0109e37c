import { type ReactNode, useEffect, useState } from 'react';
import { Platform, StyleSheet, View, type ViewProps } from 'react-native';

import { Text, type TextProps } from '../text/Text';
import { type Announced, useAnnounced } from './useAnnounced';

type LiveProps = Pick<Announced, 'id' | 'onlyChanges'>;

interface LiveRegionProps extends ViewProps, LiveProps {
  /** The texts to announce. */
  says: readonly (string | null | undefined | false)[];
}

interface LiveTextProps extends TextProps, LiveProps {
  children: string | number;
}

/** Browsers announce an alert by themselves, and might announce it twice if it were also a live region. */
const livenessOf = (role: ViewProps['role']) =>
  Platform.OS === 'web' && role === 'alert' ? undefined : 'polite';

export function LiveRegion({ says, id, onlyChanges, children, ...props }: LiveRegionProps) {
  useAnnounced({ text: says.filter(Boolean).join('. '), id, onlyChanges });
  return (
    <View accessibilityLiveRegion={livenessOf(props.role)} {...props}>
      {Platform.OS === 'web' && props.role === 'status' ? <LateTexts>{children}</LateTexts> : children}
    </View>
  );
}

const LATE_BY_MS = 100;

/**
 * Browsers ignore the texts that a live region is created with. So screen readers get the texts of a new status a moment
 * after it has appeared.
 */
function LateTexts({ children }: { children: ReactNode }) {
  const [isEarly, setEarly] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setEarly(false), LATE_BY_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View aria-hidden={isEarly} style={styles.contents}>
      {children}
    </View>
  );
}

/** Android ignores `aria-live` on texts, so this uses `accessibilityLiveRegion`. */
export function LiveText({ id, onlyChanges, ...props }: LiveTextProps) {
  useAnnounced({ text: String(props.children), id, onlyChanges });
  return <Text accessibilityLiveRegion={livenessOf(props.role)} {...props} />;
}

const styles = StyleSheet.create({ contents: { display: 'contents' } });
