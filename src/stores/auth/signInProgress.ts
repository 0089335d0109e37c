import { create } from 'zustand';

/** While a sign-in is running, only the sign-in screen may navigate. */
export const useSignInProgress = create(() => ({ started: 0, ended: 0 }));

export async function trackSignInProgress<T>(complete: () => Promise<T>): Promise<T> {
  useSignInProgress.setState(({ started }) => ({ started: started + 1 }));
  try {
    return await complete();
  } finally {
    useSignInProgress.setState(({ ended }) => ({ ended: ended + 1 }));
  }
}
