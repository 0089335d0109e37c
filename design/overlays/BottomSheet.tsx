import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { Animated, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { IconButton } from '../buttons/IconButton';
import { isStrayTap } from '../buttons/strayTap';
import { KeyboardAvoider } from '../keyboard/KeyboardAvoider';
import { useKeyboardVisibility } from '../keyboard/keyboardSignals';
import { resolveComposerBottomInset, resolveTopSafePadding } from '../layout/safeArea';
import { useResponsive } from '../layout/useResponsive';
import { SectionHeader } from '../text/SectionHeader';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { Spacing } from '../tokens/spacing';
import { type Ground, OverlayModal, useOverlayTurn } from './overlayTurns';
import { useCloseOnHistoryStep } from './useCloseOnHistoryStep';
import { useSheetMotion } from './useSheetMotion';

export interface BottomSheetProps {
  visible: boolean;
  onClose: () => void;
  /** Called when the sheet is gone. A system picker must not open earlier, because iOS would refuse it. */
  onClosed?: () => void;
  title?: string;
  subtitle?: string;
  accessibilityLabel?: string;
  children: ReactNode;
  footer?: ReactNode;
  /** Pass false if the content is a list that scrolls by itself. The list then needs its own padding. */
  scroll?: boolean;
  /** The sheet's share of the window's height (0 to 1). Without it, the sheet is as high as its content. */
  heightRatio?: number;
  dismissible?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The content is mounted only while the sheet is on screen, so its state is reset each time the sheet opens. */
export function BottomSheet({ onClosed, ...props }: BottomSheetProps) {
  const { isOpen, isOnScreen, ground, onGone } = useOverlayTurn(props.visible);

  const wasOnScreen = useRef(false);
  const reportClosed = useEffectEvent(() => onClosed?.());
  useEffect(() => {
    // Phones remove the sheet only after the current task. They also remove everything that the system opened on top of
    // the sheet, so wait.
    if (wasOnScreen.current && !isOnScreen) setTimeout(() => reportClosed());
    wasOnScreen.current = isOnScreen;
  }, [isOnScreen]);

  return isOnScreen ? <PresentedSheet {...props} visible={isOpen} ground={ground} onExited={onGone} /> : null;
}

function PresentedSheet({
  visible,
  ground,
  onClose,
  onExited,
  title,
  subtitle,
  accessibilityLabel = title,
  children,
  footer,
  scroll = true,
  heightRatio,
  dismissible = true,
  contentStyle,
  testID,
}: Omit<BottomSheetProps, 'onClosed'> & { ground: Ground; onExited: () => void }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { width, height } = useResponsive();
  const insets = useSafeAreaInsets();
  const bottomInset = resolveComposerBottomInset(insets.bottom, useKeyboardVisibility());
  const dismiss = () => dismissible && visible && onClose();
  const motion = useSheetMotion(visible, dismissible ? onClose : undefined, onExited);
  useCloseOnHistoryStep(dismiss);

  return (
    <OverlayModal ground={ground} aria-label={accessibilityLabel} onRequestClose={dismiss}>
      <Animated.View style={[styles.backdrop, motion.backdropStyle]}>
        {/* Not a `Pressable`: a browser would make that the dialog's first tab stop. */}
        <View
          style={StyleSheet.absoluteFill}
          onStartShouldSetResponder={() => true}
          onResponderRelease={(event) => isStrayTap(event, 'backdrop') || dismiss()}
          testID={testID && `${testID}-backdrop`}
        />
      </Animated.View>
      <KeyboardAvoider>
        <View style={[styles.stage, { paddingTop: resolveTopSafePadding(insets.top, 12) }]}>
          <Animated.View
            accessibilityViewIsModal
            onAccessibilityEscape={dismiss}
            onLayout={motion.onSheetLayout}
            style={[
              styles.sheet,
              { width, height: heightRatio && height * heightRatio, paddingBottom: bottomInset },
              !visible && styles.leaving,
              motion.sheetStyle,
            ]}
            testID={testID}
          >
            <View {...motion.dragHandlers} style={styles.header} testID={testID && `${testID}-handle`}>
              <View style={styles.grabber} />
              {title ? (
                <View style={styles.titleRow}>
                  <SectionHeader title={title} subtitle={subtitle} style={styles.titles} />
                  <IconButton
                    icon="close"
                    accessibilityLabel={t('common.close')}
                    size={36}
                    disabled={!dismissible}
                    onPress={dismiss}
                    testID={testID && `${testID}-close`}
                  />
                </View>
              ) : null}
            </View>
            {scroll ? (
              <SheetContent footer={footer} style={contentStyle}>
                {children}
              </SheetContent>
            ) : (
              <>
                <View style={[styles.ownContent, heightRatio ? styles.fill : null, contentStyle]}>
                  {children}
                </View>
                <SheetFooter>{footer}</SheetFooter>
              </>
            )}
          </Animated.View>
        </View>
      </KeyboardAvoider>
    </OverlayModal>
  );
}

interface SheetContentProps {
  children: ReactNode;
  footer?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** For a form whose buttons in the footer need its state. Pass `scroll={false}` to the sheet around it. */
export function SheetContent({ children, footer, style }: SheetContentProps) {
  return (
    <>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        alwaysBounceVertical={false}
        contentContainerStyle={[sheet.content, style]}
      >
        {children}
      </ScrollView>
      <SheetFooter>{footer}</SheetFooter>
    </>
  );
}

function SheetFooter({ children }: { children: ReactNode }) {
  const styles = useEditionStyles(sheet);
  return children ? <View style={styles.footer}>{children}</View> : null;
}

const sheet = StyleSheet.create({
  backdrop: { position: 'absolute', inset: 0, backgroundColor: Colors.backdrop },
  stage: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  sheet: {
    flexShrink: 1,
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  leaving: { pointerEvents: 'none' },
  header: {
    gap: 12,
    paddingTop: 10,
    paddingBottom: 12,
    paddingHorizontal: Spacing.sheetPadding,
    userSelect: 'none',
  },
  grabber: {
    alignSelf: 'center',
    width: 40,
    height: 5,
    borderRadius: 3,
    backgroundColor: Colors.ovGreenDark,
  },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  titles: { flex: 1 },
  content: {
    gap: 12,
    paddingTop: 4,
    paddingHorizontal: Spacing.sheetPadding,
    paddingBottom: Spacing.sheetPadding,
  },
  ownContent: { flexShrink: 1 },
  fill: { flex: 1 },
  footer: {
    gap: Spacing.formGap,
    paddingTop: 12,
    paddingBottom: 16,
    paddingHorizontal: Spacing.sheetPadding,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
  },
});
