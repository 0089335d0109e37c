import { create } from 'zustand';

/** Counts the started and the ended sign-ins. While one is running, only the screen that started it may navigate. */
export const useSignInProgress = create(() => ({ started: 0, ended: 0 }));

export async function trackSignInProgress<T>(complete: () => Promise<T>): Promise<T> {
  useSignInProgress.setState(({ started }) => ({ started: started + 1 }));
  try {
    return await complete();
  } finally {
    useSignInProgress.setState(({ ended }) => ({ ended: ended + 1 }));
  }
}
