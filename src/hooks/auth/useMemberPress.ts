import { type ProtectedActionOptions, useRequireAuthAction } from './useRequireAuthAction';
import { useResumedPress } from './useResumedPress';

export function useMemberPress(
  press: string,
  run: () => unknown,
  options: Omit<ProtectedActionOptions, 'press'>,
): () => void {
  const { requireAuthAction } = useRequireAuthAction();
  const onPress = () => void requireAuthAction(run, { ...options, press });
  useResumedPress(press, onPress);
  return onPress;
}
