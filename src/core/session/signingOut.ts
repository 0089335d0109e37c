type Effect = () => Promise<unknown>;

const effects = new Set<Effect>();

/**
 * Registers work that must run while the member is still signed in. A module registers its work when it is loaded, so
 * that signing out doesn't have to load the module.
 */
export function beforeSigningOut(effect: Effect): void {
  effects.add(effect);
}

export async function runBeforeSigningOut(): Promise<void> {
  await Promise.allSettled([...effects].map((effect) => effect()));
}
