import { useRouter } from 'expo-router';

import { leaveSignIn } from '@/services/shell/navigation/leaveScreen';
import { completeAuthSessionAfterSignIn } from '@/stores/auth/completeSession';

export function useFinishSignIn(): () => Promise<void> {
  const router = useRouter();

  return async () => {
    const { superseded, route } = await completeAuthSessionAfterSignIn();
    if (!superseded) leaveSignIn(router, route);
  };
}
