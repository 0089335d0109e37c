import type { ReactNode, Ref } from 'react';
import { type ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { KeyboardAvoider } from '../keyboard/KeyboardAvoider';
import { KeyboardAwareScrollScreen } from '../keyboard/KeyboardAwareScrollScreen';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { Spacing } from '../tokens/spacing';
import { AppRefreshControl } from './AppRefreshControl';
import { Closed } from './Closed';
import { OvScreenHeader, type OvScreenHeaderProps } from './OvScreenHeader';
import { ScreenFooter } from './ScreenFooter';
import { ScreenTopSafeArea } from './ScreenTopSafeArea';

interface ScreenProps extends Partial<Omit<OvScreenHeaderProps, 'style'>> {
  children: ReactNode;
  /** Pass false if the content is a list that scrolls by itself. The content then fills the screen, without padding. */
  scroll?: boolean;
  footer?: ReactNode;
  onRefresh?: () => void;
  refreshing?: boolean;
  /** For content without any control. Makes it focusable, so that the keyboard can scroll it. */
  readOnly?: boolean;
  /** Pass true while the values of the fields are being sent. */
  closed?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  scrollRef?: Ref<ScrollView>;
}

const BOTTOM_PADDING = 16;

export function Screen({
  children,
  scroll = true,
  footer,
  onRefresh,
  refreshing = false,
  readOnly = false,
  closed = false,
  contentStyle,
  scrollRef,
  testID,
  title,
  ...headerProps
}: ScreenProps) {
  const styles = useEditionStyles(sheet);
  // The tall header with an eyebrow scrolls with the content, because it would fill too much of a small screen.
  const headerScrolls = scroll && Boolean(headerProps.eyebrow);
  const header = title !== undefined && (
    <OvScreenHeader
      {...headerProps}
      title={title}
      style={headerScrolls ? styles.scrollingHeader : styles.pinnedHeader}
      testID={testID && `${testID}-header`}
    />
  );

  return (
    <ScreenTopSafeArea style={styles.screen} testID={testID}>
      {!headerScrolls && header}
      {scroll ? (
        <KeyboardAwareScrollScreen
          contentContainerStyle={[styles.content, contentStyle]}
          footer={footer}
          minimumTopPadding={4}
          minimumBottomPadding={BOTTOM_PADDING}
          scrollRef={scrollRef}
          scrollViewProps={{
            tabIndex: readOnly ? 0 : undefined,
            refreshControl: onRefresh && <AppRefreshControl refreshing={refreshing} onRefresh={onRefresh} />,
          }}
        >
          {headerScrolls && header}
          <Closed when={closed}>{children}</Closed>
        </KeyboardAwareScrollScreen>
      ) : (
        <KeyboardAvoider>
          <View style={[styles.fill, contentStyle]}>{children}</View>
          {footer ? <ScreenFooter bottomPadding={BOTTOM_PADDING}>{footer}</ScreenFooter> : null}
        </KeyboardAvoider>
      )}
    </ScreenTopSafeArea>
  );
}

const sheet = StyleSheet.create({
  screen: { backgroundColor: Colors.v3Canvas },
  pinnedHeader: { paddingHorizontal: Spacing.screenPadding, paddingTop: 4, paddingBottom: 12 },
  // Keeps the back button above the cover that disables the fields.
  scrollingHeader: { zIndex: 1 },
  content: { paddingHorizontal: Spacing.screenPadding, gap: Spacing.formSectionGap },
  fill: { flex: 1 },
});
