import type { ReactNode } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';

import { isStrayTap } from '../buttons/strayTap';
import { KeyboardAvoider } from '../keyboard/KeyboardAvoider';
import { Text } from '../text/Text';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { OverlayModal, useOverlayTurn } from './overlayTurns';
import { useCloseOnHistoryStep } from './useCloseOnHistoryStep';
import { useSheetMotion } from './useSheetMotion';

interface DialogProps {
  title: string;
  message?: string;
  onClose: () => void;
  children: ReactNode;
  testID?: string;
}

/** To open the dialog, mount this component. To close it, unmount the component. */
export function Dialog({ title, message, onClose, children, testID }: DialogProps) {
  const styles = useEditionStyles(sheet);
  const { isOpen, isOnScreen, ground, onGone } = useOverlayTurn(true);
  const { backdropStyle } = useSheetMotion(isOpen, undefined, onGone);
  useCloseOnHistoryStep(onClose);
  if (!isOnScreen) return null;

  return (
    <OverlayModal
      ground={ground}
      aria-label={message ? `${title} ${message}` : title}
      onRequestClose={onClose}
    >
      <Animated.View style={[styles.window, backdropStyle]}>
        <View
          style={styles.backdrop}
          onStartShouldSetResponder={() => true}
          onResponderRelease={(event) => isStrayTap(event, 'backdrop') || onClose()}
        />
        <KeyboardAvoider>
          <View style={styles.stage}>
            <View
              accessibilityViewIsModal
              onAccessibilityEscape={onClose}
              style={styles.card}
              testID={testID}
            >
              <ScrollView
                keyboardShouldPersistTaps="handled"
                alwaysBounceVertical={false}
                contentContainerStyle={styles.content}
              >
                <View style={styles.texts}>
                  <Text role="heading" variant="sectionHeading">
                    {title}
                  </Text>
                  {message ? (
                    <Text variant="body" color="v3TextSecondary">
                      {message}
                    </Text>
                  ) : null}
                </View>
                {children}
              </ScrollView>
            </View>
          </View>
        </KeyboardAvoider>
      </Animated.View>
    </OverlayModal>
  );
}

const sheet = StyleSheet.create({
  window: { flex: 1 },
  backdrop: { position: 'absolute', inset: 0, backgroundColor: Colors.backdrop },
  stage: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, pointerEvents: 'box-none' },
  card: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 360,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
    boxShadow: '0 18px 48px rgba(0, 0, 0, 0.35)',
  },
  content: { gap: 10, padding: 22 },
  texts: { gap: 6, marginBottom: 10 },
});
