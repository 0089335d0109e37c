type Effect = () => Promise<unknown>;

const effects = new Set<Effect>();

/** For what has to end while the member is still signed in. It is said by whoever began it, so nothing is loaded for it. */
export function beforeSigningOut(effect: Effect): void {
  effects.add(effect);
}

export async function runBeforeSigningOut(): Promise<void> {
  await Promise.allSettled([...effects].map((effect) => effect()));
}
