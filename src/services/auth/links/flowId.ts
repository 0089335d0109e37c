/** Only a label, not a secret. */
export function createFlowId(kind: 'recovery' | 'reauth'): string {
  return `${kind}_${Date.now().toString(36)}_${Math.random().toString(36).slice(2, 10)}`;
}
