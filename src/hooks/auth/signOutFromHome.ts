import { router } from 'expo-router';

import { goHome } from '@/services/shell/navigation/leaveScreen';
import { signOut } from '@/stores/auth/session';

/** Returns to the tabs first. Otherwise, the open screens would stay below those of the next member. */
export function signOutFromHome(): Promise<void> {
  goHome(router);
  return signOut();
}
