import { type ProtectedActionOptions, useRequireAuthAction } from './useRequireAuthAction';
import { useResumedPress } from './useResumedPress';

/**
 * Handles a press that needs an account. A guest is asked to sign in first. The action runs once they are back on this
 * screen.
 */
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
