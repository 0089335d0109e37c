export function getRunningUpdate(): { id: string | null } | null {
  return null;
}
