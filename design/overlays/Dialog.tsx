import type { ReactNode } from 'react';
import { Modal, Platform, ScrollView, StyleSheet, View } from 'react-native';

import { KeyboardAvoider } from '../keyboard/KeyboardAvoider';
import { useReducedMotion } from '../motion/useReducedMotion';
import { Text } from '../text/Text';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { useCloseOnHistoryStep } from './useCloseOnHistoryStep';

interface DialogProps {
  title: string;
  message?: string;
  /** Asked for by the backdrop, Back and Escape. */
  onClose: () => void;
  children: ReactNode;
  testID?: string;
}

/** A centred card over the app, open for as long as it is mounted. */
export function Dialog({ title, message, onClose, children, testID }: DialogProps) {
  const styles = useEditionStyles(sheet);
  // In a browser a modal takes the keyboard only after its fade: until then, keys would go to the sheet under it.
  const animationType = useReducedMotion() || Platform.OS === 'web' ? 'none' : 'fade';
  useCloseOnHistoryStep(onClose);

  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={animationType}
      aria-label={title}
      onRequestClose={onClose}
    >
      <View style={styles.backdrop} onStartShouldSetResponder={() => true} onResponderRelease={onClose} />
      <KeyboardAvoider>
        <View style={styles.stage}>
          <View accessibilityViewIsModal onAccessibilityEscape={onClose} style={styles.card} testID={testID}>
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
    </Modal>
  );
}

const sheet = StyleSheet.create({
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
