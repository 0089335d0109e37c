import { useAppToastStore } from '@/stores/shell/useAppToastStore';

export function useAppToast() {
  const { message, show, clear } = useAppToastStore();
  return { message, showToast: show, clearToast: clear };
}
