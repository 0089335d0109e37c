import type { ReactNode, Ref } from 'react';
import { ScrollView, type ScrollViewProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ScreenFooter } from '../layout/ScreenFooter';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { KeyboardAvoider } from './KeyboardAvoider';
import { resolveFrameSyncedKeyboardDismissMode } from './keyboardDismissMode';

interface KeyboardAwareScrollScreenProps {
  children: ReactNode;
  footer?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
  extraTopOffset?: number;
  minimumTopPadding?: number;
  minimumBottomPadding?: number;
  scrollViewProps?: ScrollViewProps;
  scrollRef?: Ref<ScrollView>;
  scrollTestID?: string;
  style?: StyleProp<ViewStyle>;
}

export function KeyboardAwareScrollScreen({
  children,
  footer,
  contentContainerStyle,
  extraTopOffset,
  minimumTopPadding = 0,
  minimumBottomPadding = 0,
  scrollViewProps,
  scrollRef,
  scrollTestID,
  style,
}: KeyboardAwareScrollScreenProps) {
  const styles = useEditionStyles(sheet);
  const insets = useSafeAreaInsets();
  // The lowest part, either the footer or the content, adds padding for the home indicator.
  const paddingBottom = minimumBottomPadding + (footer ? 0 : Math.max(insets.bottom, 0));

  return (
    <KeyboardAvoider extraOffset={extraTopOffset} style={[styles.screen, style]}>
      <ScrollView
        ref={scrollRef}
        style={styles.scroll}
        contentContainerStyle={[
          styles.content,
          { paddingTop: minimumTopPadding, paddingBottom },
          contentContainerStyle,
        ]}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={resolveFrameSyncedKeyboardDismissMode()}
        nestedScrollEnabled
        alwaysBounceVertical
        scrollEventThrottle={16}
        testID={scrollTestID}
        {...scrollViewProps}
      >
        {children}
      </ScrollView>
      {footer ? <ScreenFooter bottomPadding={minimumBottomPadding}>{footer}</ScreenFooter> : null}
    </KeyboardAvoider>
  );
}

const sheet = StyleSheet.create({
  screen: { backgroundColor: Colors.bgPrimary },
  scroll: { flex: 1 },
  content: { flexGrow: 1 },
});
