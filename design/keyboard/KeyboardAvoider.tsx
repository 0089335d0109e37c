import { type ReactNode, useRef, useState } from 'react';
import {
  KeyboardAvoidingView,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

interface KeyboardAvoiderProps {
  children: ReactNode;
  extraOffset?: number;
  style?: StyleProp<ViewStyle>;
}

/**
 * Place this around a view that slides in, not inside it. The distance to the top is measured only when the layout
 * changes, and it would include the shift that the view has at that moment.
 */
export function KeyboardAvoider({ children, extraOffset = 0, style }: KeyboardAvoiderProps) {
  const frame = useRef<View>(null);
  // `KeyboardAvoidingView` only knows its position in its parent, but the keyboard's position is relative to the
  // window.
  const [distanceFromTop, setDistanceFromTop] = useState(0);
  const measure = () => frame.current?.measureInWindow((_left, top) => setDistanceFromTop(top));

  return (
    <View ref={frame} style={[styles.fill, style]} onLayout={Platform.OS === 'web' ? undefined : measure}>
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={distanceFromTop + extraOffset}
        style={styles.fill}
      >
        {children}
      </KeyboardAvoidingView>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1, pointerEvents: 'box-none' } });
