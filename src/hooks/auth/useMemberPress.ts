import { type ProtectedActionOptions, useRequireAuthAction } from './useRequireAuthAction';
import { useResumedPress } from './useResumedPress';

/** A press that takes an account. A guest signs in for it, and it is done once they are back where they made it. */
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
