export function useIsUpdateReady(): boolean {
  return false;
}

export async function restartWithUpdate(): Promise<void> {
  window.location.reload();
}
