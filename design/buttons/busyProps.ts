import type { Ref } from 'react';
import type { PressableProps, View } from 'react-native';

interface PressState {
  busy: boolean;
  disabled: boolean;
  ref?: Ref<View>;
}

export function useBusyProps({ busy, disabled, ref }: PressState): PressableProps & { ref?: Ref<View> } {
  return { ref, disabled: disabled || busy };
}
