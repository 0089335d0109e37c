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
  /** False when the content is a list of its own: it then fills the screen, without padding. */
  scroll?: boolean;
  /** Stays at the bottom, above the keyboard. */
  footer?: ReactNode;
  onRefresh?: () => void;
  refreshing?: boolean;
  /** For content without a single control, which a keyboard could not scroll otherwise. */
  readOnly?: boolean;
  /** While what its fields say is being sent. */
  closed?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  scrollRef?: Ref<ScrollView>;
}

const BOTTOM_PADDING = 16;

/** The frame of a screen: safe areas, a header when there is a title, padded scrolling content and a footer. */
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
  // The tall header with an eyebrow would take too much of a small screen if it stayed in place.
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
  // Leads back while the fields below are closed.
  scrollingHeader: { zIndex: 1 },
  content: { paddingHorizontal: Spacing.screenPadding, gap: Spacing.formSectionGap },
  fill: { flex: 1 },
});
