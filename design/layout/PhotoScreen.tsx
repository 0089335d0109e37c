import { type ComponentProps, type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { IconButton } from '../buttons/IconButton';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '../tokens/spacing';
import { AppRefreshControl } from './AppRefreshControl';

/** After scrolling this far, the text is about to reach the buttons, so the buttons get a background bar. */
const SCROLL_TO_TEXT = 80;
const BUTTON_TOP = 12;

interface PhotoScreenProps {
  /** The page. It must start with a photo as wide as the screen, or `hasPhoto` must be false. */
  children: ReactNode;
  hasPhoto?: boolean;
  onBack: () => void;
  action?: Omit<ComponentProps<typeof IconButton>, 'variant' | 'style'>;
  onRefresh?: () => void;
  refreshing?: boolean;
  testID?: string;
}

export function PhotoScreen({
  children,
  hasPhoto = true,
  onBack,
  action,
  onRefresh,
  refreshing = false,
  testID,
}: PhotoScreenProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const insets = useSafeAreaInsets();
  const top = insets.top + BUTTON_TOP;
  const [isOverText, setOverText] = useState(false);
  const variant = isOverText || !hasPhoto ? 'surface' : 'photo';

  return (
    <View style={styles.page} testID={testID}>
      <ScrollView
        onScroll={({ nativeEvent }) => setOverText(nativeEvent.contentOffset.y > SCROLL_TO_TEXT)}
        scrollEventThrottle={32}
        contentContainerStyle={{ paddingBottom: insets.bottom + 32 }}
        refreshControl={onRefresh && <AppRefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      >
        {children}
      </ScrollView>
      {isOverText && <View style={[styles.bar, { height: top + MOBILE_MIN_TOUCH_TARGET + 8 }]} />}
      <IconButton
        icon="chevron-back"
        variant={variant}
        accessibilityLabel={t('a11y.goBack')}
        onPress={onBack}
        style={[styles.back, { top }]}
      />
      {action && <IconButton {...action} variant={variant} style={[styles.action, { top }]} />}
    </View>
  );
}

const sheet = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.v3Canvas },
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
    backgroundColor: Colors.v3Canvas,
  },
  back: { position: 'absolute', left: 16 },
  action: { position: 'absolute', right: 16 },
});
