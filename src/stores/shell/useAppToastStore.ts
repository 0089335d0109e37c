import { create } from 'zustand';

const TOAST_DURATION_MS = 1400;

type AppToastState = { message: string | null; show: (message: string) => void; clear: () => void };

export const useAppToastStore = create<AppToastState>((set) => {
  let hideTimer: ReturnType<typeof setTimeout> | undefined;

  function clear(): void {
    clearTimeout(hideTimer);
    set({ message: null });
  }

  function show(message: string): void {
    clearTimeout(hideTimer);
    hideTimer = setTimeout(clear, TOAST_DURATION_MS);
    set({ message });
  }

  return { message: null, show, clear };
});

export const showToast = useAppToastStore.getState().show;
