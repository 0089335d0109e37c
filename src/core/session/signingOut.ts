type Effect = () => Promise<unknown>;

const effects = new Set<Effect>();

/**
 * Registers work that must run while the member is still signed in. Modules register such work only when they need it,
 * so that signing out doesn't load them.
 */
export function beforeSigningOut(effect: Effect): void {
  effects.add(effect);
}

export async function runBeforeSigningOut(): Promise<void> {
  await Promise.allSettled([...effects].map((effect) => effect()));
}
