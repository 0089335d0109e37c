import { Platform, View, type ViewProps } from 'react-native';

import { Text, type TextProps } from '../text/Text';
import { type Announced, useAnnounced } from './useAnnounced';

type LiveProps = Pick<Announced, 'id' | 'isStanding'>;

interface LiveRegionProps extends ViewProps, LiveProps {
  /** What it shows, in words. */
  says: readonly (string | null | undefined | false)[];
}

interface LiveTextProps extends TextProps, LiveProps {
  children: string | number;
}

/** A browser says an alert by itself, and may say it twice when told to. */
const livenessOf = (role: ViewProps['role']) =>
  Platform.OS === 'web' && role === 'alert' ? undefined : 'polite';

/** Has a screen reader tell what it shows, when that appears or changes. */
export function LiveRegion({ says, id, isStanding, ...props }: LiveRegionProps) {
  useAnnounced({ text: says.filter(Boolean).join('. '), id, isStanding });
  return <View accessibilityLiveRegion={livenessOf(props.role)} {...props} />;
}

/** The same for a single text, which heeds no `aria-live` on Android. */
export function LiveText({ id, isStanding, ...props }: LiveTextProps) {
  useAnnounced({ text: String(props.children), id, isStanding });
  return <Text accessibilityLiveRegion={livenessOf(props.role)} {...props} />;
}
