import { create } from 'zustand';

/** Counts the sign-ins whose account is being made ready. Until one ends, only its screen knows where to go. */
export const useSignInProgress = create(() => ({ started: 0, ended: 0 }));

export async function trackSignInProgress<T>(complete: () => Promise<T>): Promise<T> {
  useSignInProgress.setState(({ started }) => ({ started: started + 1 }));
  try {
    return await complete();
  } finally {
    useSignInProgress.setState(({ ended }) => ({ ended: ended + 1 }));
  }
}
