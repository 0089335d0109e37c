import type { Ref } from 'react';
import type { PressableProps, View } from 'react-native';

interface PressState {
  busy: boolean;
  disabled: boolean;
  ref?: Ref<View>;
}

/** For a pressable that takes no presses while it shows progress. */
export function useBusyProps({ busy, disabled, ref }: PressState): PressableProps & { ref?: Ref<View> } {
  return { ref, disabled: disabled || busy };
}
