import { type ReactNode, type Ref, useId } from 'react';
import {
  Platform,
  Pressable,
  type PressableProps,
  type Role,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native';

import { useAfterCorrection } from '../keyboard/lastCorrection';
import { useBusyProps } from './busyProps';
import { spaceKeyProps } from './spaceKey';
import { isStrayTap } from './strayTap';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children'> {
  children?: ReactNode;
  /** Ignores presses, but doesn't dim the control. For a control that shows its own progress. */
  busy?: boolean;
  selected?: boolean;
  /**
   * Set this if each press remounts the control. Otherwise, a quick second press would be taken for a stray tap on another
   * control. The label must stay the same, because it identifies the control.
   */
  repeats?: boolean;
  pressedOpacity?: number;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

function describeSelection(role: Role, selected: boolean | undefined) {
  if (selected === undefined) return undefined;
  if (role === 'radio' || role === 'checkbox' || role === 'switch') return { 'aria-checked': selected };
  // ARIA has no "selected" state for buttons, and phones have no "pressed" state.
  return role === 'button' && Platform.OS === 'web'
    ? { 'aria-pressed': selected }
    : { 'aria-selected': selected };
}

export function Touchable({
  role = 'button',
  disabled,
  busy = false,
  selected,
  repeats = false,
  pressedOpacity = 0.88,
  onPress,
  style,
  ref,
  ...props
}: TouchableProps) {
  const id = useId();
  const control = `${repeats ? '' : id} ${props.accessibilityLabel}`;
  const press = useAfterCorrection(onPress);
  const busyProps = useBusyProps({ busy, disabled: disabled ?? false, ref });

  return (
    <Pressable
      role={role}
      aria-busy={busy || undefined}
      {...describeSelection(role, selected)}
      {...spaceKeyProps(role)}
      {...props}
      onPress={press && ((event) => isStrayTap(event, control) || press(event))}
      {...busyProps}
      style={({ pressed }) => [
        disabled && !busy && styles.dimmed,
        pressed && !busy && { opacity: pressedOpacity },
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({ dimmed: { opacity: 0.5 } });
