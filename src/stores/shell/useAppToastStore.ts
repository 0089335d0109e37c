import { create } from 'zustand';

const SHORTEST_MS = 1400;
/** A refusal can be two sentences long, and says why and until when. So a long text stays until it can be read. */
const READING_MS_PER_LETTER = 50;

type AppToastState = { message: string | null; show: (message: string) => void; clear: () => void };

export const useAppToastStore = create<AppToastState>((set) => {
  let hideTimer: ReturnType<typeof setTimeout> | undefined;

  function clear(): void {
    clearTimeout(hideTimer);
    set({ message: null });
  }

  function show(message: string): void {
    clearTimeout(hideTimer);
    hideTimer = setTimeout(clear, Math.max(SHORTEST_MS, message.length * READING_MS_PER_LETTER));
    set({ message });
  }

  return { message: null, show, clear };
});

export const showToast = useAppToastStore.getState().show;
